#pragma once

#include "app/navigation/UIPopup.h"
#include "engine/scene/Prefab.h"

namespace engine {
class Button;
}

namespace app {

class LanguageFlagSlot;

/// Lets the player pick the language. A switch is saved and then reloads the menu, so that every screen is built again.
class LanguagePopup : public UIPopup {
public:
    UIScreenName Name() const override { return UIScreenName::LanguagePopup; }
    void OnCreated() override;
    void Show(ScreenDataPtr data) override;
    void Hide() override;

    /// Ignored while a switch runs.
    void SelectLanguage(const std::string& code);

private:
    void BuildSlots();
    void RefreshMarks();
    Task<> SelectLanguageAsync(std::string code);

    Ref<Button> closeButton;
    Ref<SceneObject> flagsRoot;
    Prefab flagSlotPrefab;
    bool hideUnsupportedLanguages = true;
    FIELDS(closeButton, flagsRoot, flagSlotPrefab, hideUnsupportedLanguages)

    std::vector<Ref<LanguageFlagSlot>> _runtimeSlots;
    TaskHandle languageSwitch;
};

} // namespace app
