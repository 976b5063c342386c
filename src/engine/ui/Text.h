#pragma once

#include "engine/text/Fonts.h"
#include "engine/ui/Graphic.h"

namespace engine {

struct ShapedText;
struct TextBox;
struct TextLayout;

/// A text as a template writes it: as it stands, or "@KEY" for one that follows the language.
struct AuthoredText {
    std::string value;
    bool isKey = false;
    bool operator==(const AuthoredText&) const = default;
};
ENGINE_DECLARE_CODEC(AuthoredText);

/// A label in any of the game's scripts, with `<color>`, `<size>`, `<b>` and `<s>`. What does not fit its rectangle
/// wraps, then shrinks, and is condensed rather than made hard to read. Digits are shown as the language writes them.
/// Touches pass through unless it says otherwise.
class Text : public Graphic {
public:
    Text() { SetRaycastTarget(false); }

    std::string GetText() const;
    void SetText(std::string value);
    /// Shows that key's text, now and after a change of language.
    void SetKey(std::string key);

    Font GetFont() const { return font; }
    void SetFont(Font value);
    float FontSize() const { return fontSize; }
    void SetFontSize(float value);
    Alignment GetAlignment() const { return align; }
    void SetAlignment(Alignment value);
    /// Off for what a player wrote, so that it is shown as it stands.
    void SetRichText(bool value);
    float Outline() const { return outline; }
    void SetOutline(float value) { outline = value; }
    const Color& OutlineColor() const { return outlineColor; }
    void SetOutlineColor(const Color& value) { outlineColor = value; }

    /// Whether it spills out of its rectangle even at its smallest size.
    bool Overflows();
    /// The size that it is drawn at, after shrinking.
    float FittedFontSize();
    /// The box around the letters, in its own space.
    Rect TextBounds();

    void Paint(DrawList& list, float alpha) override;
    float PreferredSize(Axis axis) override;

private:
    template <class T>
    void Change(T& field, const T& value);
    const ShapedText& Shaped();
    TextBox Box() const;
    const TextLayout& LaidOut();
    void CutToFit(const TextBox& box);

    AuthoredText text;
    Font font = Font::Body;
    float fontSize = 36;
    /// 0 means a little over half of the font size.
    float minFontSize = 0;
    Alignment align = Alignment::Center;
    bool wrap = true;
    float lineSpacing = 1;
    /// In font sizes; at most 0.17.
    float outline = 0;
    Color outlineColor = Color::Black();
    bool richText = true;
    bool localizeDigits = true;
    /// For a single line of any length: what does not fit at the smallest size is cut off, and ends in an ellipsis.
    bool ellipsis = false;
    FIELDS(text, font, fontSize, minFontSize, align, wrap, lineSpacing, outline, outlineColor, richText, localizeDigits,
           ellipsis)

    std::shared_ptr<const ShapedText> shaped;
    /// What the layout points into when it was cut.
    std::shared_ptr<const ShapedText> cut;
    int shapedForLanguage = 0;
    std::shared_ptr<const TextLayout> layout;
    Vec2 layoutSize{0};
    bool layoutMirrored = false;
};

} // namespace engine
