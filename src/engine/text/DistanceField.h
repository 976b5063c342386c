#pragma once

#include <vector>

namespace engine {

struct GlyphBitmap;

/// For each pixel of a `width` x `height` picture that holds the glyph `padding` pixels from its top-left corner, the
/// distance in pixels to the glyph's edge: positive inside, negative outside.
std::vector<float> SignedDistances(const GlyphBitmap& glyph, int padding, int width, int height);

} // namespace engine
