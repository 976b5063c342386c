/*
 * Applies the profile's language once `FindHub` finds something, then marks itself ready, which
 * `DynamicTexts` waits for. Later changes go through `SwitchLanguage`, which checks the code
 * before it changes anything.
 */
#include "app/text/LocalizationController.h"

#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"

namespace app {

REGISTER_COMPONENT(LocalizationController)

bool LocalizationController::IsReady() {
    const Ref<LocalizationController> controller = Instance();
    return controller && controller->Initialized();
}

void LocalizationController::OnCreated() {
    Start(FollowProfile());
}

Task<> LocalizationController::FollowProfile() {
    co_await Until([] { return FindHub() != nullptr; });
    const std::string code = CurrentProfile().localizationId;
    if (StringTables::HasLocale(code)) StringTables::SetSelectedLocale(code);
    // Set even when the profile's locale is unknown; otherwise those waiting on `IsReady` would
    // never go on.
    _initialized = true;
}

bool LocalizationController::SwitchLanguage(std::string code) {
    if (code.empty()) code = StringTables::SelectedLocale();
    if (!StringTables::HasLocale(code)) {
        Log::Warning(fmt::format("Locale with code '{}' was not found.", code));
        return false;
    }
    StringTables::SetSelectedLocale(code);
    // Reloads directly, so `TextsChanged` is raised even when the selected locale stays the same.
    if (const Ref<DynamicTexts> texts = DynamicTexts::TryGetInstance()) texts->LoadStringTable();
    return true;
}

} // namespace app
