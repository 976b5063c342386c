#pragma once

#include "engine/text/TextShaper.h"

namespace engine {

/// The room that a text has, and what it may do to fit in.
struct TextBox {
    Vec2 size{0};
    float fontSize = 1;
    /// The text shrinks down to this size before it overflows.
    float minFontSize = 1;
    bool wrap = true;
    float lineSpacing = 1;
    /// (0, 0) is the bottom left and (1, 1) the top right.
    Vec2 alignment{0.5f};
    /// Rather than shrink below this size, the letters are first drawn a little narrower.
    float readableFontSize = 0;
};

struct PlacedGlyph {
    const ShapedGlyph* glyph = nullptr;
    /// On the baseline, from the box's bottom-left corner.
    Vec2 pen{0};
};

/// A shaped text broken into lines, shrunk and aligned. It points into the ShapedText that it was made from.
struct TextLayout {
    std::vector<PlacedGlyph> glyphs;
    float fontSize = 0;
    /// The share of their usual width that the letters have.
    float condensing = 1;
    Vec2 size{0};
    Vec2 alignment{0};
    int lineCount = 0;
    bool overflows = false;
};

/// The size that the text takes at `box.fontSize`, wrapped to the box's width if it wraps.
Vec2 MeasureText(const ShapedText& text, const TextBox& box);

/// Lays the text out at the largest size at which it fits. Words are never split.
TextLayout LayOutText(const ShapedText& text, const TextBox& box);

} // namespace engine
