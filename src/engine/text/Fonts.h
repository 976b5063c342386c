#pragma once

#include "engine/core/Enum.h"

#include <span>

namespace engine {

class FontFace;

/// Body is for running text; Title for titles, buttons and numbers.
ENUM(Font, Body = 0, Title = 1)

/// The faces that make up a font, in the order in which they are asked for a character. They are opened on first use.
std::span<const FontFace* const> FacesOf(Font font);

} // namespace engine
