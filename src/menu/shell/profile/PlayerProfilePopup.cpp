#include "menu/shell/profile/PlayerProfilePopup.h"

#include "app/navigation/NavigationManager.h"
#include "engine/ui/controls/Button.h"
#include "menu/shell/profile/ProfileCampaignCard.h"
#include "menu/shell/profile/ProfilePLayerProgressCard.h"
#include "menu/shell/profile/ProfilePlayerInfoCard.h"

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
