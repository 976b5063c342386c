/*
 * Wires the shared close buttons and ties a popup to the running season on request. A derived
 * class that overrides OnCreated must call this one, or its close buttons stay dead.
 */
#include "features/seasonpass/popups/SeasonPassPopup.h"

#include "app/NavigationManager.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/service/SeasonPassService.h"

namespace features {

void SeasonPassPopup::OnCreated() {
    for (const Ref<Button>& button : closeButtons)
        button->onClick.Subscribe(this, &SeasonPassPopup::Close);
}

void SeasonPassPopup::Close() {
    const auto popups = app::NavigationManager::Instance()->PopupList();
    if (!popups.empty() && popups.back() == this) app::CloseTopPopup();
}

void SeasonPassPopup::CloseWithSeason() {
    const Ref<SeasonPassService> service = SeasonPassService::Current();
    // Show can run again on the same popup, so the old subscription is dropped to keep just one.
    service->SeasonRolledOver.Unsubscribe(this);
    service->SeasonRolledOver.Subscribe(this, &SeasonPassPopup::Close);
}

} // namespace features
