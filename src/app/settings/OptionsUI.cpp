#include "app/settings/OptionsUI.h"

#include "app/NavigationManager.h"
#include "app/graphics/GraphicSettings.h"
#include "app/popups/PrivacyPolicyPopUp.h"
#include "app/services/URLHolder.h"
#include "app/settings/SettingSwitches.h"
#include "app/settings/ToggleView.h"
#include "app/sound/SoundManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/menus/MenuResources.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/config/BuildConfig.h"

namespace app {

REGISTER_COMPONENT(OptionsUI)

void OptionsUI::OnCreated() {
    contactUsButton->onClick.Subscribe(this, &OptionsUI::ContactUsButton);
    rateUsButton->onClick.Subscribe(this, &OptionsUI::RateUsButton);
    languageButton->onClick.Subscribe(this, &OptionsUI::LanguageButton);
    closeButton->onClick.Subscribe(this, CloseTopPopup);
    if (_privacyPolicy) _privacyPolicy->Init({});
}

void OptionsUI::Show(ScreenDataPtr) {
    BindSoundAndVibration(soundToggle, musicToggle, vibrationToggle);
    BindSetting(damageTextToggle, StoredDamageTextSetting(), StoreDamageTextSetting);
    BindSetting(graphicToggle, GraphicSettings::InitializeAndApply() == GraphicsPreset::Quality, [](bool isOn) {
        GraphicSettings::SetUserPreset(isOn ? GraphicsPreset::Quality : GraphicsPreset::Performance);
    });
    UpdateLanguageIcon();
    versionText->SetText(AppVersion());
}

void OptionsUI::RateUsButton() {
    NavigationManager::Instance()->ShowPopup(UIScreenName::RatePopup, {}, PopupMode::Stack);
    PlaySfx(EClipType::BottonPositive);
}

void OptionsUI::ContactUsButton() {
    URLHolder::OnContactUsClicked();
    PlaySfx(EClipType::BottonPositive);
}

void OptionsUI::LanguageButton() {
    const Ref<UIPopup> popup =
        NavigationManager::Instance()->ShowPopup(UIScreenName::LanguagePopup, {}, PopupMode::Stack);
    if (popup) popup->onExitAsync = [self = Ref<OptionsUI>(this)] { return self->OnLanguagePopupExit(); };
    PlaySfx(EClipType::BottonPositive);
}

Task<> OptionsUI::OnLanguagePopupExit() {
    UpdateLanguageIcon();
    co_return;
}

void OptionsUI::UpdateLanguageIcon() {
    const LanguageIconData* language =
        AppData::Instance()->languageIconResources->GetLanguageIcon(CurrentProfile().localizationId);
    const Sprite icon = language ? language->icon : Sprite();
    selectedLanguageIcon->SetSprite(icon);
    selectedLanguageIcon->SetEnabled(bool(icon));
}

} // namespace app
