/*
 * Starts the profile save first, then refreshes the holdings on screen.
 */
#include "menu/shop/rewards/RewardClaims.h"

#include "data/CurrentSave.h"
#include "menu/MainSceneHandler.h"

namespace menu {

void CompleteRewardClaim() {
    Hub().SaveProfile();
    MainSceneHandler::RefreshHoldings();
}

} // namespace menu
