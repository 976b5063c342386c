#pragma once

#include "data/enums/MenuTypes.h"
#include "foundation/Prelude.h"
#include <set>

namespace data {

struct MainHallUpgradeCostResources;

/// The numbered main-hall upgrades of the skill page. Each raises one of the hall's three stats, in rotation.
class MainHallUpgrades {
public:
    /// An upgrade without a row costs this times its number.
    static constexpr int MAIN_HALL_UPGRADE_BASE_COST = 1500;

    explicit MainHallUpgrades(std::shared_ptr<const MainHallUpgradeCostResources> costs) : costs(std::move(costs)) {}

    static SkillType TypeOf(int upgradeNumber);
    int CostOf(int upgradeNumber);
    std::optional<int> MaxNumber() const;
    bool IsAvailable(int upgradeNumber) const;

private:
    std::shared_ptr<const MainHallUpgradeCostResources> costs;
    std::set<int> mainHallFallbackCostWarnings;
};

} // namespace data
