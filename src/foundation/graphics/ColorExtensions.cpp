#include "foundation/graphics/ColorExtensions.h"

#include "engine/core/Math.h"
#include "engine/text/Markup.h"

#include <fmt/format.h>

namespace foundation::ColorExtensions {

std::string GetHex(const engine::Color& color) {
    const auto byte = [](float channel) { return static_cast<uint32_t>(engine::RoundToInt(channel * 255.0f)); };
    return fmt::format("#{:02X}{:02X}{:02X}", byte(color.r), byte(color.g), byte(color.b));
}

engine::Color OutlineFor(engine::Color text) {
    constexpr float kLeastLuminance = 0.3f;
    constexpr engine::Color kInk = engine::Color::Rgb(0x1b2140);
    const engine::Color shown = engine::ReadableColor(text);
    const float luminance = 0.21f * shown.r + 0.72f * shown.g + 0.07f * shown.b;
    return luminance < kLeastLuminance ? engine::Color::White() : kInk;
}

} // namespace foundation::ColorExtensions
