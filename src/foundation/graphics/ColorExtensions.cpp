#include "foundation/graphics/ColorExtensions.h"

#include "engine/core/Math.h"

#include <fmt/format.h>

namespace foundation::ColorExtensions {

std::string GetHex(const engine::Color& color) {
    const auto byte = [](float channel) { return static_cast<uint32_t>(engine::RoundToInt(channel * 255.0f)); };
    return fmt::format("#{:02X}{:02X}{:02X}", byte(color.r), byte(color.g), byte(color.b));
}

} // namespace foundation::ColorExtensions
