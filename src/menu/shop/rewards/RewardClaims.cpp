#include "menu/shop/rewards/RewardClaims.h"

#include "data/CurrentSave.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/shell/bars/HeaderUI.h"
#include "menu/shell/boot/MainSceneHandler.h"

namespace menu {

void CompleteRewardClaim() {
    Hub().SaveProfile();
    MainSceneHandler::UpdateDetails();
    CollectionTabUI::RefreshIfPresent();
}

void CountHeaderUp(int amount, CurrencyType currency) {
    if (const auto header = HeaderUI::Find()) header->Start(header->ApplyCurrencyAnimation(amount, currency));
}

} // namespace menu
