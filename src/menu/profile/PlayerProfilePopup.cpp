#include "menu/profile/PlayerProfilePopup.h"

#include "app/NavigationManager.h"
#include "engine/ui/controls/Button.h"
#include "menu/profile/ProfileCampaignCard.h"
#include "menu/profile/ProfilePLayerProgressCard.h"
#include "menu/profile/ProfilePlayerInfoCard.h"

namespace menu {

REGISTER_COMPONENT(PlayerProfilePopup)

void PlayerProfilePopup::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void PlayerProfilePopup::Show(ScreenDataPtr) {
    playerInfoCard->UpdateView();
    profilePlayerProgressCard->UpdateView();
    profileCampaignCard->UpdateView();
}

} // namespace menu
