/*
 * Looks up how a language restyles texts. A font or material resolves in three steps: an override
 * for that base, then the language-wide replacement, then the base itself.
 */
#include "app/text/TextProLocalizationSettings.h"

#include "data/design/FindBy.h"
#include "engine/assets/Asset.h"

namespace app {

Font LanguageData::GetOverrideFont(Font baseFont) const {
    const FontOverrideData* entry = FindBy(FontOverrides, &FontOverrideData::BaseFont, baseFont);
    return entry ? entry->LocalizedFont : FontAsset.value_or(baseFont);
}

TextMaterial LanguageData::GetOverrideMaterial(const TextMaterial& baseMaterial) const {
    const MaterialOverrideData* entry = FindBy(MaterialOverrides, &MaterialOverrideData::BaseMaterial, baseMaterial);
    return entry ? entry->LocalizedMaterial : FontMaterial.value_or(baseMaterial);
}

const TextProLocalizationSettings& TextProLocalizationSettings::Instance() {
    return *Asset<TextProLocalizationSettings>("design/TextProLocalizationSettings");
}

LanguageData TextProLocalizationSettings::GetLanguageData(std::string_view code) const {
    const LanguageData* language = FindBy(languagesData, &LanguageData::LocaleName, code);
    // Returned by value, since the fallback is a temporary: it has no replacements, a size offset
    // of 0 and a layout scale of 1.
    return language ? *language : LanguageData();
}

} // namespace app
