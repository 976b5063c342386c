#include "features/rewards/RewardClaims.h"

#include "data/CurrentSave.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/shell/bars/HeaderUI.h"
#include "menu/shell/boot/MainSceneHandler.h"

namespace features {

void CompleteRewardClaim() {
    Hub().SaveProfile();
    menu::MainSceneHandler::UpdateDetails();
    menu::CollectionTabUI::RefreshIfPresent();
}

void CountHeaderUp(int amount, CurrencyType currency) {
    if (const auto header = menu::HeaderUI::Find()) header->Start(header->ApplyCurrencyAnimation(amount, currency));
}

} // namespace features
