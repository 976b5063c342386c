/*
 * Hands the selected language's settings to the `Localize` of each kind, which restyles its own
 * object. Kinds whose result depends on the authored value store it on the first run, so that
 * repeated switches start from the same base.
 */
#include "app/text/LocalizeBehaviour.h"

#include "engine/ui/Text.h"
#include "foundation/text/NumberUtils.h"

namespace app {

REGISTER_COMPONENT(LocalizeFont)
REGISTER_COMPONENT(LocalizeFontMaterial)
REGISTER_COMPONENT(LocalizeFontSize)
REGISTER_COMPONENT(LocalizeScale)
REGISTER_COMPONENT(LocalizeTextAlignment)
REGISTER_COMPONENT(LocalizeStaticNumberText)

void LocalizeBehaviour::OnEnabled() {
    // Locale changes are not heard while disabled, so the present language is applied at each
    // enabling.
    Apply();
    StringTables::OnSelectedLocaleChanged().Subscribe(this, &LocalizeBehaviour::Apply);
}

void LocalizeBehaviour::OnDisabled() {
    StringTables::OnSelectedLocaleChanged().Unsubscribe(this);
}

void LocalizeBehaviour::Apply() {
    Localize(TextProLocalizationSettings::Instance().GetLanguageData(StringTables::SelectedLocale()));
}

void LocalizeFont::Localize(const LanguageData& language) {
    const Ref<Text> text = GetComponent<Text>();
    // Later runs would read back the replaced font, while overrides are looked up by the base one.
    if (!_baseFont) _baseFont = text->GetFont();
    text->SetFont(Pick(overrides, language.GetOverrideFont(*_baseFont)));
}

void LocalizeFontMaterial::Localize(const LanguageData& language) {
    const Ref<Text> text = GetComponent<Text>();
    if (!_baseMaterial) _baseMaterial = TextMaterial{text->Outline(), text->OutlineColor()};
    const TextMaterial material = Pick(overrides, language.GetOverrideMaterial(*_baseMaterial));
    text->SetOutline(material.outline);
    text->SetOutlineColor(material.outlineColor);
}

void LocalizeFontSize::Localize(const LanguageData& language) {
    const Ref<Text> text = GetComponent<Text>();
    if (!authoredSize) authoredSize = text->FontSize();
    // An authored size of 30 with an offset of -4 gives 26 however often this runs; adding to the
    // current size would give 22 the second time.
    text->SetFontSize(*authoredSize + Pick(overrides, float(language.FontSizeOffset)));
}

void LocalizeScale::Localize(const LanguageData& language) {
    Vec3 scale = GetTransform()->LocalScale();
    // Assigned, not multiplied, so a second run with -1 does not turn the picture back.
    scale.x = float(Pick(overrides, language.LayoutScale));
    GetTransform()->SetLocalScale(scale);
}

void LocalizeTextAlignment::Localize(const LanguageData& language) {
    GetComponent<Text>()->SetAlignment(Pick(overrides, language.TextAlignment));
}

void LocalizeStaticNumberText::Localize(const LanguageData&) {
    const Ref<Text> text = GetComponent<Text>();
    if (!authoredText) authoredText = text->GetText();
    text->SetText(NumberUtils::FormatAmount(*authoredText));
}

} // namespace app
