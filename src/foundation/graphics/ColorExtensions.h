#pragma once

#include "engine/core/Color.h"

#include <string>

namespace foundation::ColorExtensions {

/// "#RRGGBB", without the alpha.
std::string GetHex(const engine::Color& color);
/// The outline that keeps a text of this colour readable on a dark panel: white for a dark one, ink for most.
engine::Color OutlineFor(engine::Color text);

} // namespace foundation::ColorExtensions
