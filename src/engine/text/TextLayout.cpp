#include "engine/text/TextLayout.h"

#include <unicode/ubidi.h>

#include <algorithm>
#include <iterator>
#include <limits>

namespace engine {
namespace {

constexpr float kTolerance = 0.5f;
constexpr int kFittingSteps = 7;
constexpr float kNarrowestLetters = 0.8f;

/// In font sizes. The faces' own metrics differ widely, so all lines share these and sit alike in every language.
struct LineMetrics {
    float height;
    float gap;
    float baselineBelowMiddle;
};
constexpr LineMetrics kLatinMetrics{1.15f, 0.15f, 0.35f};
constexpr LineMetrics kArabicMetrics{1.15f, 0.35f, 0.25f};

struct Line {
    std::span<const ShapedGlyph> glyphs;
    float width = 0;
    float scale = 1;
};

const LineMetrics& MetricsOf(const ShapedText& text) {
    return text.hasArabicLetters ? kArabicMetrics : kLatinMetrics;
}

Line MakeLine(const ShapedText& text, std::span<const ShapedGlyph> glyphs) {
    while (!glyphs.empty() && glyphs.back().isSpace)
        glyphs = glyphs.first(glyphs.size() - 1);
    Line line{glyphs, 0, glyphs.empty() ? 1.0f : 0.0f};
    for (const ShapedGlyph& glyph : glyphs) {
        line.width += glyph.advance;
        line.scale = std::max(line.scale, text.styles[glyph.style].scale);
    }
    return line;
}

std::size_t GlyphsThatFit(std::span<const ShapedGlyph> glyphs, float maxWidth) {
    std::size_t lastBreak = 0;
    float width = 0;
    for (std::size_t i = 0; i < glyphs.size(); ++i) {
        if (glyphs[i].mayBreakBefore) lastBreak = i;
        width += glyphs[i].advance;
        if (width > maxWidth && !glyphs[i].isSpace && lastBreak > 0) return lastBreak;
    }
    return glyphs.size();
}

using Glyphs = std::span<const ShapedGlyph>;

float RoomOf(const TextBox& box, float fontSize) {
    return box.wrap ? (box.size.x + kTolerance) / fontSize : std::numeric_limits<float>::infinity();
}

std::vector<Line> BreakPiece(const ShapedText& text, Glyphs piece, float room) {
    std::vector<Line> lines;
    do {
        const std::size_t count = GlyphsThatFit(piece, room);
        lines.push_back(MakeLine(text, piece.first(count)));
        piece = piece.subspan(count);
    } while (!piece.empty());
    return lines;
}

std::vector<Line> BreakLines(const ShapedText& text, const TextBox& box, float fontSize) {
    std::vector<Line> lines;
    for (const ShapedParagraph& paragraph : text.paragraphs)
        std::ranges::copy(BreakPiece(text, paragraph.glyphs, RoomOf(box, fontSize)), std::back_inserter(lines));
    return lines;
}

float GapBetweenLines(const ShapedText& text, const TextBox& box) {
    const LineMetrics& metrics = MetricsOf(text);
    return (metrics.height + metrics.gap) * box.lineSpacing - metrics.height;
}

Vec2 SizeOf(const std::vector<Line>& lines, const ShapedText& text, const TextBox& box) {
    if (lines.empty()) return Vec2(0);
    Vec2 size(0, GapBetweenLines(text, box) * static_cast<float>(lines.size() - 1));
    for (const Line& line : lines) {
        size.x = std::max(size.x, line.width);
        size.y += MetricsOf(text).height * line.scale;
    }
    return size;
}

bool Fits(const ShapedText& text, const TextBox& box, float fontSize) {
    const Vec2 size = SizeOf(BreakLines(text, box, fontSize), text, box) * fontSize;
    return size.x <= box.size.x + kTolerance && size.y <= box.size.y + kTolerance;
}

/// `small` if nothing larger fits.
float LargestThatFits(float small, float large, const auto& fits) {
    if (fits(large)) return large;
    for (int step = 0; step < kFittingSteps; ++step) {
        const float middle = (small + large) / 2;
        (fits(middle) ? small : large) = middle;
    }
    return small;
}

/// Narrower letters break into the same lines as usual ones do in a wider box.
TextBox Widened(TextBox box, float condensing) {
    box.size.x /= condensing;
    return box;
}

void ChooseLetterSize(const ShapedText& text, const TextBox& box, TextLayout& layout) {
    const auto fits = [&](float size, float condensing) { return Fits(text, Widened(box, condensing), size); };
    const float smallest = std::min(box.minFontSize, box.fontSize);
    const float readable = std::clamp(box.readableFontSize, smallest, box.fontSize);
    if (box.readableFontSize <= 0 || fits(readable, 1)) {
        layout.fontSize = LargestThatFits(readable, box.fontSize, [&](float size) { return fits(size, 1); });
        return;
    }
    layout.fontSize = LargestThatFits(smallest, readable, [&](float size) { return fits(size, kNarrowestLetters); });
    layout.condensing =
        LargestThatFits(kNarrowestLetters, 1, [&](float condensing) { return fits(layout.fontSize, condensing); });
}

std::vector<Glyphs> SentencesOf(Glyphs paragraph) {
    std::vector<Glyphs> sentences;
    std::size_t start = 0;
    for (std::size_t i = 1; i <= paragraph.size(); ++i) {
        if (i < paragraph.size() && !paragraph[i].startsSentence) continue;
        sentences.push_back(paragraph.subspan(start, i - start));
        start = i;
    }
    return sentences;
}

/// Lines as even as they can be without another one, so that no word stands alone on the last.
std::vector<Line> BreakEvenly(const ShapedText& text, Glyphs piece, float room) {
    std::vector<Line> lines = BreakPiece(text, piece, room);
    if (lines.size() == 1) return lines;
    const float cut = LargestThatFits(
        0, room / 2, [&](float cut) { return BreakPiece(text, piece, room - cut).size() == lines.size(); });
    return BreakPiece(text, piece, room - cut);
}

/// Each sentence starts a line if that takes no more lines.
std::vector<Line> BreakWell(const ShapedText& text, const TextBox& box, float fontSize) {
    const float room = RoomOf(box, fontSize);
    std::vector<Line> lines;
    for (const ShapedParagraph& paragraph : text.paragraphs) {
        const std::vector<Line> whole = BreakEvenly(text, paragraph.glyphs, room);
        std::vector<Line> bySentence;
        for (const Glyphs sentence : SentencesOf(paragraph.glyphs))
            std::ranges::copy(BreakEvenly(text, sentence, room), std::back_inserter(bySentence));
        std::ranges::copy(bySentence.size() == whole.size() ? bySentence : whole, std::back_inserter(lines));
    }
    return lines;
}

void PlaceLine(const Line& line, Vec2 pen, TextLayout& layout) {
    std::vector<UBiDiLevel> levels;
    for (const ShapedGlyph& glyph : line.glyphs)
        levels.push_back(glyph.bidiLevel);
    std::vector<std::int32_t> leftToRight(levels.size());
    ubidi_reorderVisual(levels.data(), static_cast<int>(levels.size()), leftToRight.data());
    for (const std::int32_t index : leftToRight) {
        layout.glyphs.push_back({&line.glyphs[index], pen});
        pen.x += line.glyphs[index].advance * layout.fontSize * layout.condensing;
    }
}

} // namespace

Vec2 MeasureText(const ShapedText& text, const TextBox& box) {
    return SizeOf(BreakLines(text, box, box.fontSize), text, box) * box.fontSize;
}

TextLayout LayOutText(const ShapedText& text, const TextBox& box) {
    TextLayout layout;
    layout.alignment = box.alignment;
    ChooseLetterSize(text, box, layout);
    const TextBox room = Widened(box, layout.condensing);
    layout.overflows = !text.paragraphs.empty() && !Fits(text, room, layout.fontSize);
    const std::vector<Line> lines = BreakWell(text, room, layout.fontSize);
    layout.lineCount = static_cast<int>(lines.size());
    layout.size = SizeOf(lines, text, box) * layout.fontSize * Vec2(layout.condensing, 1);

    const LineMetrics& metrics = MetricsOf(text);
    float top = layout.size.y + (box.size.y - layout.size.y) * box.alignment.y;
    for (const Line& line : lines) {
        const float lineSize = layout.fontSize * line.scale;
        const float left = (box.size.x - line.width * layout.fontSize * layout.condensing) * box.alignment.x;
        PlaceLine(line, {left, top - (metrics.height / 2 + metrics.baselineBelowMiddle) * lineSize}, layout);
        top -= metrics.height * lineSize + GapBetweenLines(text, box) * layout.fontSize;
    }
    return layout;
}

} // namespace engine
