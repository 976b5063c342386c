#include "menu/update/ForceUpdatePopup.h"

#include "app/NavigationManager.h"
#include "app/services/URLHolder.h"
#include "app/text/DynamicTexts.h"
#include "engine/Application.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/config/BuildConfig.h"
#include "platform/Platform.h"
#include "platform/SystemUi.h"

namespace menu {

REGISTER_COMPONENT(ForceUpdatePopup)

void ForceUpdatePopup::Enqueue(const std::string& releaseVersion, bool forced) {
    const auto popup = app::NavigationManager::Instance()->ShowPopup<ForceUpdatePopup>(
        app::UIScreenName::NewUpdatePopup, {}, app::PopupMode::Queue);
    if (popup) popup->UpdateView(releaseVersion, forced);
}

void ForceUpdatePopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
    openGooglePlayButton->onClick.Subscribe(this, &ForceUpdatePopup::GoToStore);
}

void ForceUpdatePopup::UpdateView(const std::string& releaseVersion, bool forced) {
    isForced = forced;
    closeButton->SetActive(!forced);
    tintGuard->SetActive(forced);
    appVersionText->SetText(app::WithParam(Localize("_UPDATE_VERSION"), AppVersion()));
    currentReleaseVersionText->SetText(app::WithParam(Localize("_UPDATE_VERSION"), releaseVersion));
}

void ForceUpdatePopup::GoToStore() const {
    Device().system->OpenLink(app::URLHolder::PlayStoreUrl());
    if (!isForced) app::CloseTopPopup();
}

} // namespace menu
