#include "menu/shop/rewards/RewardClaims.h"

#include "data/CurrentSave.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/collection/CollectionTabUI.h"

namespace menu {

void CompleteRewardClaim() {
    Hub().SaveProfile();
    MainSceneHandler::UpdateDetails();
    CollectionTabUI::RefreshIfPresent();
}

} // namespace menu
