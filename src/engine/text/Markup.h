#pragma once

#include "engine/core/Color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What the tags around a character ask for.
struct MarkupStyle {
    std::optional<Color> color;
    /// Relative to the text's own font size.
    float scale = 1.0f;
    bool bold = false;
    bool strike = false;
};

/// A text without its tags, and the style of each of its UTF-16 units.
struct StyledText {
    std::u16string text;
    std::vector<int> styleOfUnit;
    std::vector<MarkupStyle> styles;

    void Add(char16_t unit, int style) {
        text += unit;
        styleOfUnit.push_back(style);
    }
};

/// Reads `<color>` (or `<#rrggbb>`), `<size>`, `<b>`, `<s>` and `<br>`. A tag that is never closed lasts to the end;
/// anything else in angle brackets is ordinary text. `fontSize` is what absolute sizes are measured against.
StyledText ParseMarkup(std::string_view source, float fontSize);

/// The text as it stands, for what a player typed.
StyledText PlainText(std::string_view source);

/// Softens pure red and green, which glare on dark panels. Texts show every colour through this.
Color ReadableColor(const Color& color);

} // namespace engine
