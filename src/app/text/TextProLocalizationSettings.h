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

/// How one language restyles the texts and layouts that ask for it.
struct LanguageData {
    std::string LocaleName;
    /// For the base fonts that have no override; without it they stay.
    std::optional<Font> FontAsset;
    std::vector<FontOverrideData> FontOverrides;
    int FontSizeOffset = 0;
    /// 1 leaves a layout as authored, -1 mirrors it.
    int LayoutScale = 1;
    Alignment TextAlignment = Alignment::Left;
    FIELDS(LocaleName, FontAsset, FontOverrides, FontSizeOffset, LayoutScale, TextAlignment)

    Font GetOverrideFont(Font baseFont) const;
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
