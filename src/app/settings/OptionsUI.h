#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace app {

class PrivacyPolicyPopUp;
class ToggleView;

/// The main menu's settings popup. Every switch acts at once and saves.
class OptionsUI : public UIPopup {
public:
    UIScreenName Name() const override { return UIScreenName::SettingPopup; }
    Ref<Transform> PopupAnimationTarget() const override { return panelView; }
    void OnCreated() override;
    void Show(ScreenDataPtr data) override;

private:
    void RateUsButton();
    void ContactUsButton();
    void LanguageButton();
    void UpdateLanguageIcon();
    Task<> OnLanguagePopupExit();

    OptionalRef<Transform> panelView;
    Ref<Button> contactUsButton;
    Ref<Button> rateUsButton;
    Ref<Button> closeButton;
    Ref<Button> languageButton;
    Ref<Image> selectedLanguageIcon;
    Ref<ToggleView> soundToggle;
    Ref<ToggleView> musicToggle;
    Ref<ToggleView> vibrationToggle;
    Ref<ToggleView> damageTextToggle;
    Ref<ToggleView> graphicToggle;
    Ref<Text> versionText;
    OptionalRef<PrivacyPolicyPopUp> _privacyPolicy;
    FIELDS(panelView, contactUsButton, rateUsButton, closeButton, languageButton, selectedLanguageIcon, soundToggle,
           musicToggle, vibrationToggle, damageTextToggle, graphicToggle, versionText, _privacyPolicy)
};

} // namespace app
