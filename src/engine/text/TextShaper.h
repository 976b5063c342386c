#pragma once

#include "engine/core/Math.h"
#include "engine/text/Fonts.h"
#include "engine/text/Markup.h"

#include <cstdint>
#include <memory>

namespace engine {

/// One glyph in reading order. Lengths are in font sizes, so that one shaping serves every size.
struct ShapedGlyph {
    const FontFace* face = nullptr;
    std::uint32_t id = 0;
    float advance = 0;
    Vec2 offset{0};
    /// How much larger than its text it is drawn.
    float scale = 1;
    int style = 0;
    /// Odd where the text runs right to left.
    std::uint8_t bidiLevel = 0;
    bool isSpace = false;
    bool mayBreakBefore = false;
    bool startsSentence = false;
};

struct ShapedParagraph {
    std::vector<ShapedGlyph> glyphs;
};

struct ShapedText {
    std::vector<ShapedParagraph> paragraphs;
    std::vector<MarkupStyle> styles;
    /// Arabic letters reach further below and above the line than Latin ones.
    bool hasArabicLetters = false;
};

struct ShapingOptions {
    Font font = Font::Body;
    float fontSize = 1;
    bool markup = true;
    /// The language's direction; it decides for paragraphs that mix both.
    bool rightToLeft = false;
    /// See `WithPersianNumbers`.
    bool persianNumbers = false;
    /// See `WithTidyNumbers`. Without it, numbers stay as they are written.
    std::optional<char16_t> groupSeparator;
    bool blankBeforeColon = false;
};

/// Turns a UTF-8 text into glyphs: markup, direction, fallback fonts, joining and line-break chances. Results are
/// cached.
std::shared_ptr<const ShapedText> ShapeText(std::string_view text, const ShapingOptions& options);

} // namespace engine
