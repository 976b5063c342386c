#include "app/settings/LanguagePopup.h"

#include "app/NavigationManager.h"
#include "app/settings/LanguageFlagSlot.h"
#include "app/sound/SoundManager.h"
#include "app/text/LocalizationController.h"
#include "app/text/TextProLocalizationSettings.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/FindBy.h"
#include "data/design/menus/MenuResources.h"
#include "data/save/UserProfile.h"
#include "engine/ui/controls/Button.h"
#include "foundation/scene/MyScene.h"
#include "foundation/text/StringTables.h"

namespace app {
namespace {

bool IsSupported(const std::string& code) {
    const std::vector<LocaleOverrideData>& offered = TextProLocalizationSettings::Instance().languagesNameData;
    if (offered.empty()) return code == StringTables::kDefaultLocale;
    return FindBy(offered, &LocaleOverrideData::localeId, code) != nullptr;
}

} // namespace

REGISTER_COMPONENT(LanguagePopup)

void LanguagePopup::OnCreated() {
    closeButton->onClick.Subscribe(this, CloseTopPopup);
}

void LanguagePopup::Show(ScreenDataPtr) {
    if (_runtimeSlots.empty()) BuildSlots();
    RefreshMarks();
    PlaySfx(EClipType::PopupShow);
}

void LanguagePopup::Hide() {
    PlaySfx(EClipType::Cancel);
}

void LanguagePopup::BuildSlots() {
    const Ref<AppData> appData = AppData::Instance();
    if (!appData) {
        Log::Error("Language popup cannot build because AppData is not available.");
        return;
    }
    for (const LanguageIconData& language : appData->languageIconResources->languageIcons) {
        const bool supported = IsSupported(language.localeId);
        if (!language.IsValid() || (hideUnsupportedLanguages && !supported)) continue;
        const auto slot = flagSlotPrefab.Instantiate<LanguageFlagSlot>(flagsRoot);
        slot->Init(language, supported, false, [this](const std::string& code) { SelectLanguage(code); });
        _runtimeSlots.push_back(slot);
    }
}

void LanguagePopup::RefreshMarks() {
    for (const Ref<LanguageFlagSlot>& slot : _runtimeSlots)
        slot->SetSelected(slot->LocaleId() == CurrentProfile().localizationId);
}

void LanguagePopup::SelectLanguage(const std::string& code) {
    if (languageSwitch.IsRunning() || code.empty()) return;
    if (code == CurrentProfile().localizationId)
        CloseTopPopup();
    else
        languageSwitch = Start(SelectLanguageAsync(code));
}

Task<> LanguagePopup::SelectLanguageAsync(std::string code) {
    closeButton->SetInteractable(false);
    const Finally unlock([this] {
        if (closeButton) closeButton->SetInteractable(true);
    });
    PlaySfx(EClipType::MiniButton);

    const Ref<LocalizationController> controller = LocalizationController::Instance();
    if (!controller) {
        Log::Error("Language popup cannot switch language because LocalizationController is missing.");
        co_return;
    }
    if (!controller->SwitchLanguage(code)) co_return;
    CurrentProfile().localizationId = code;
    co_await Hub().SaveProfileAndWait();

    RefreshMarks();
    CloseTopPopup();
    co_await NextFrame();
    MyScene::LoadMenu();
}

} // namespace app
