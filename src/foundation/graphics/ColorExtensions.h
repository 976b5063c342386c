#pragma once

#include "engine/core/Color.h"

#include <string>

namespace foundation::ColorExtensions {

/// "#RRGGBB", without the alpha.
std::string GetHex(const engine::Color& color);

} // namespace foundation::ColorExtensions
