#pragma once

#include "engine/core/Math.h"
#include "engine/render/Sprite.h"

#include <cstdint>

namespace engine {

class FontFace;

/// How far a glyph's distance field reaches to either side of its edge, in font sizes.
constexpr float kGlyphFieldReach = 0.1875f;

/// A glyph as a distance field, which stays sharp at any size and gives outlines for free.
struct GlyphPicture {
    /// Empty for a blank.
    Sprite sprite;
    /// From the pen, in font sizes.
    Rect bounds;
};

/// Made on first use and kept.
const GlyphPicture& PictureOfGlyph(const FontFace& face, std::uint32_t glyph);

} // namespace engine
