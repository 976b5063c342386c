#include "battle/ui/powers/AbilityStarHandlerUI.h"

#include "battle/ui/powers/AbilityStarUI.h"

namespace battle {

REGISTER_COMPONENT(AbilityStarHandlerUI)

void AbilityStarHandlerUI::Init(int max) {
    for (int i = 0; i < max; ++i)
        stars.push_back(starTemplate.Instantiate<AbilityStarUI>(starPlace));
    if (IsInitialized()) stars.front()->ShowFixed();
}

void AbilityStarHandlerUI::ShowUpgrades(int upgradeLevel) {
    while (upgrade < upgradeLevel && upgrade + 1 < std::ssize(stars))
        stars[++upgrade]->ShowEarn();
}

} // namespace battle
