/*
 * Draws a string in stages whose results are kept: Shaped translates it and turns it into glyphs,
 * LaidOut fits those into the rectangle, and Paint adds them to the draw list. Shaping is redone
 * after a property or the language changes, and takes the layout with it; the layout alone is
 * redone when the rectangle's size or mirroring changes. Setters therefore go through Change, and
 * readers ask Shaped or LaidOut rather than the stored results.
 */
#include "engine/ui/Text.h"

#include "engine/core/Localization.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Registry.h"
#include "engine/text/GlyphPictures.h"
#include "engine/text/Markup.h"
#include "engine/text/TextLayout.h"

namespace engine {

REGISTER_COMPONENT(Text)

namespace {

constexpr float kDefaultShrinkLimit = 0.55f;
constexpr float kReadableFontSize = 30;
// In font sizes.
constexpr float kWidestOutline = 0.17f;
constexpr float kBoldGrowth = 0.015f;
constexpr float kStrikeHeight = 0.28f;
constexpr float kStrikeThickness = 0.09f;
/// The outline sits a little low, as a share of its width, which lifts the letters off the page.
constexpr float kOutlineDrop = 0.25f;

/// Adds a glyph in one colour, grown outwards by `growth` font sizes.
void AddGlyph(DrawList& list, const ShapedGlyph& glyph, const MarkupStyle& markup, Vec2 pen, const TextLayout& layout,
              const Color& color, float growth) {
    const Vec2 fontSize = layout.fontSize * Vec2(layout.condensing, 1);
    const Vec2 size = fontSize * markup.scale;
    // Each glyph draws the piece of the bar along its own advance. This comes before the check for
    // a picture, so that a glyph without one does not break the line.
    if (markup.strike) {
        const Vec2 corner = pen + Vec2(0, kStrikeHeight * size.y);
        const Vec2 bar(glyph.advance * fontSize.x, kStrikeThickness * size.y);
        const Vec2 border = growth * size / 2.0f;
        list.AddQuad({}, Rect::FromCorners(corner - border, corner + bar + border), color);
    }
    const GlyphPicture& picture = PictureOfGlyph(*glyph.face, glyph.id);
    if (!picture.sprite) return;
    const Vec2 origin = pen + glyph.offset * fontSize;
    const Vec2 drawnSize = size * glyph.scale;
    GlyphStyle style;
    style.color = color;
    // A lower edge makes a fatter letter. Growth and boldness are added and then capped, so an
    // outline of 0.3 is drawn like one of 0.17.
    style.edge = 0.5f - std::min(growth + (markup.bold ? kBoldGrowth : 0), kWidestOutline) / (2 * kGlyphFieldReach);
    list.AddGlyph(
        picture.sprite,
        Rect::FromCorners(origin + picture.bounds.Min() * drawnSize, origin + picture.bounds.Max() * drawnSize), style);
}

} // namespace

void Codec<AuthoredText>::Read(AuthoredText& text, const Json& json, FieldReader& reader) {
    Codec<std::string>::Read(text.value, json, reader);
    // A leading "@" marks a key, which is kept without the sign; Write puts it back. An unknown
    // key fails while reading instead of showing up later as missing text.
    text.isKey = text.value.starts_with('@');
    if (!text.isKey) return;
    text.value.erase(0, 1);
    if (Localization::IsMissing(text.value)) throw JsonError("there is no text with the key \"" + text.value + "\"");
}

Json Codec<AuthoredText>::Write(const AuthoredText& text, JsonForm) {
    return (text.isKey ? "@" : "") + text.value;
}

template <class T>
void Text::Change(T& field, const T& value) {
    // Setting the same value again costs no new shaping or layout.
    if (field == value) return;
    field = value;
    shaped.reset();
    MarkLayoutDirty();
}

std::string Text::GetText() const {
    return text.isKey ? Localization::Translate(text.value) : text.value;
}

void Text::SetText(std::string value) {
    Change(text, {std::move(value), false});
}

void Text::SetKey(std::string key) {
    Change(text, {std::move(key), true});
}

void Text::SetFont(Font value) {
    Change(font, value);
}

void Text::SetFontSize(float value) {
    Change(fontSize, value);
}

void Text::SetAlignment(Alignment value) {
    Change(align, value);
}

void Text::SetRichText(bool value) {
    Change(richText, value);
}

const ShapedText& Text::Shaped() {
    // The revision counts too, since a key can translate differently although no field has
    // changed.
    if (shaped && shapedForLanguage == Localization::Revision()) return *shaped;
    const Script& script = Localization::CurrentScript();
    ShapingOptions options{font, fontSize, richText, script.rightToLeft};
    if (localizeDigits) {
        options.persianNumbers = script.persianNumbers;
        options.groupSeparator = script.groupSeparator;
        options.blankBeforeColon = script.blankBeforeColon;
    }
    shaped = ShapeText(GetText(), options);
    shapedForLanguage = Localization::Revision();
    // A layout refers to the glyphs it was made from, so it cannot outlive the old shaping.
    layout.reset();
    return *shaped;
}

TextBox Text::Box() const {
    const float size = std::max(fontSize, 0.001f);
    // Without a minimum of its own, text may shrink to 55%, from 40 to 22 for instance.
    const float smallest = minFontSize > 0 ? minFontSize : size * kDefaultShrinkLimit;
    return {GetRectTransform().Size(), size, smallest, wrap, lineSpacing, FractionsOf(align), kReadableFontSize};
}

const TextLayout& Text::LaidOut() {
    const ShapedText& glyphs = Shaped();
    const RectTransform& rect = GetRectTransform();
    if (layout && layoutSize == rect.Size() && layoutMirrored == rect.IsMirrored()) return *layout;
    layoutSize = rect.Size();
    layoutMirrored = rect.IsMirrored();

    TextBox box = Box();
    // A paragraph starts on the side that it is read from, also where the layout around it is not mirrored.
    const bool isRightToLeftParagraph =
        glyphs.hasArabicLetters && box.alignment.x == 0 && LayOutText(glyphs, box).lineCount > 1;
    // One flip serves both reasons, so a right-to-left paragraph in a mirrored rectangle is not
    // flipped back. Left (0) becomes right (1), and the centre (0.5) stays.
    if (layoutMirrored || isRightToLeftParagraph) box.alignment.x = 1 - box.alignment.x;
    layout = std::make_shared<const TextLayout>(LayOutText(glyphs, box));
    if (ellipsis && layout->overflows) CutToFit(box);
    return *layout;
}

void Text::CutToFit(const TextBox& box) {
    const std::vector<ShapedGlyph>& letters = shaped->paragraphs.front().glyphs;
    ShapedGlyph dots = ShapeText("…", {.font = font})->paragraphs.front().glyphs.front();
    // Drops one more letter on each try, lays the rest out again with the dots, and stops at the
    // first that fits or with one letter left. Spaces are passed over so that the dots touch a
    // letter: "abc d" is tried as "abc…" at once.
    for (int kept = static_cast<int>(letters.size()) - 1; kept > 0 && layout->overflows; --kept) {
        const ShapedGlyph& last = letters[kept - 1];
        if (last.isSpace) continue;
        // They follow the last letter in its own direction, whatever the language's is.
        dots.bidiLevel = last.bidiLevel;
        ShapedText shorter = *shaped;
        shorter.paragraphs.front().glyphs.resize(kept);
        shorter.paragraphs.front().glyphs.push_back(dots);
        // Kept in a member because the layout refers to its glyphs. The full shaping stays
        // untouched, so PreferredSize still measures the whole text.
        cut = std::make_shared<const ShapedText>(std::move(shorter));
        layout = std::make_shared<const TextLayout>(LayOutText(*cut, box));
    }
}

bool Text::Overflows() {
    return LaidOut().overflows;
}

float Text::FittedFontSize() {
    return LaidOut().fontSize;
}

Rect Text::TextBounds() {
    const Vec2 size = LaidOut().size;
    const Rect& rect = GetRectTransform().GetRect();
    // Uses the layout's alignment, which may have been flipped, rather than the authored one. With
    // 60 to spare, 0.5 puts the text 30 in from the left.
    Vec2 corner = rect.Min() + (rect.Size() - size) * layout->alignment;
    return Rect::FromCorners(corner, corner + size);
}

float Text::PreferredSize(Axis axis) {
    TextBox box = Box();
    if (axis == kHorizontal) {
        // The width asked for is that of unwrapped lines. The height below is measured in a box of
        // the present width, so the width has to be settled first.
        box.wrap = false;
        return MeasureText(Shaped(), box).x;
    }
    return MeasureText(Shaped(), box).y;
}

void Text::Paint(DrawList& list, float alpha) {
    // Must come first: it also makes sure that `shaped`, whose styles are read below, is there and
    // current.
    const TextLayout& placed = LaidOut();
    const Vec2 corner = GetRectTransform().GetRect().Min();
    const Color face = ReadableColor(PaintColor(alpha));
    // All outlines go first, so that none covers its neighbour's face or cuts joined letters apart.
    if (outline > 0) {
        const Vec2 lowered = corner - Vec2(0, outline * kOutlineDrop * placed.fontSize);
        // The face's alpha is squared so that an outline fades sooner than its letter: at 0.5 it
        // keeps a quarter of its own alpha and shows less through the face.
        const Color ink = outlineColor.WithAlpha(outlineColor.a * face.a * face.a);
        for (const auto& [glyph, pen] : placed.glyphs) {
            AddGlyph(list, *glyph, shaped->styles[glyph->style], lowered + pen, placed, ink, outline);
        }
    }
    for (const auto& [glyph, pen] : placed.glyphs) {
        const MarkupStyle& markup = shaped->styles[glyph->style];
        // A colour from the markup replaces the text's own, but still takes the tint and fades
        // with the rest.
        const Color paint = markup.color ? *markup.color * Tint().WithAlpha(face.a) : face;
        AddGlyph(list, *glyph, markup, corner + pen, placed, paint, 0);
    }
}

} // namespace engine
