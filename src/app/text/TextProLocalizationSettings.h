#pragma once

#include "engine/text/Fonts.h"
#include "engine/ui/Placement.h"
#include "foundation/Prelude.h"

namespace app {

struct FontOverrideData {
    Font BaseFont = Font::Body;
    Font LocalizedFont = Font::Body;
    FIELDS(BaseFont, LocalizedFont)
};

/// How a text's letters are finished, in the terms of `Text`.
struct TextMaterial {
    float outline = 0;
    Color outlineColor = Color::Black();
    FIELDS(outline, outlineColor)

    bool operator==(const TextMaterial&) const = default;
};

struct MaterialOverrideData {
    TextMaterial BaseMaterial;
    TextMaterial LocalizedMaterial;
    FIELDS(BaseMaterial, LocalizedMaterial)
};

/// How one language restyles the texts and layouts that ask for it.
struct LanguageData {
    std::string LocaleName;
    /// For the base fonts that have no override; without it they stay.
    std::optional<Font> FontAsset;
    std::vector<FontOverrideData> FontOverrides;
    /// Likewise for the base materials.
    std::optional<TextMaterial> FontMaterial;
    std::vector<MaterialOverrideData> MaterialOverrides;
    int FontSizeOffset = 0;
    /// 1 leaves a layout as authored, -1 mirrors it.
    int LayoutScale = 1;
    Alignment TextAlignment = Alignment::Left;
    FIELDS(LocaleName, FontAsset, FontOverrides, FontMaterial, MaterialOverrides, FontSizeOffset, LayoutScale,
           TextAlignment)

    Font GetOverrideFont(Font baseFont) const;
    TextMaterial GetOverrideMaterial(const TextMaterial& baseMaterial) const;
};

struct LocaleOverrideData {
    std::string localeId;
    std::string localName;
    FIELDS(localeId, localName)
};

/// The styling of each language, and the languages that the player is offered.
struct TextProLocalizationSettings {
    std::vector<LanguageData> languagesData;
    std::vector<LocaleOverrideData> languagesNameData;
    FIELDS(languagesData, languagesNameData)

    static const TextProLocalizationSettings& Instance();
    /// A record that changes nothing for a language that has none.
    LanguageData GetLanguageData(std::string_view code) const;
};

} // namespace app
