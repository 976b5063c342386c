#include "menu/update/UpdateInfoPopupManager.h"

#include "app/NavigationManager.h"
#include "engine/Application.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/config/BuildNumber.h"
#include "foundation/math/Saturating.h"
#include "menu/update/UpdateInfoPopup.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace menu {

REGISTER_COMPONENT(UpdateInfoPopupManager)

void UpdateInfoPopupManager::CheckForShowPopup() {
    platform::Preferences& preferences = *Device().preferences;
    const int build = ClampToInt(BuildNumber::TryParseFromVersion(AppVersion()).value_or(0));
    const int lastBuild = preferences.GetInt(kLastBuildKey);
    if (lastBuild >= build) return;
    preferences.SetInt(kLastBuildKey, build);
    preferences.Flush();

    const bool isFirstInstall = lastBuild == 0;
    if (isFirstInstall || !updateInfo.showPopup) return;
    const auto popup = app::NavigationManager::Instance()->ShowPopup<UpdateInfoPopup>(
        app::UIScreenName::UpdateInfoPopup, {}, app::PopupMode::Queue);
    if (popup) popup->UpdateView(updateInfo.title, updateInfo.infoText);
}

} // namespace menu
