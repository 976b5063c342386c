#include "menu/hall/SkillProgress.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"

namespace menu {

namespace SkillProgress {

int NextNumber() {
    return CurrentProfile().mainHallStatLevels->levelupCount;
}

int LastNumber() {
    return std::max(1, AppData::Instance()->TryGetMainHallMaxUpgradeNumber().value_or(NextNumber()));
}

bool CanAfford(int number) {
    return Hub().GetCurrencyBalance(CurrencyType::Coin) >= AppData::Instance()->GetMainHallUpgradeCost(number);
}

} // namespace SkillProgress

} // namespace menu
