/*
 * Maps an upgrade number to its stat, price and availability. Prices and the highest number come
 * from the shared cost table, with a computed price for gaps.
 */
#include "data/progression/MainHallUpgrades.h"

#include "data/design/MainHallResources.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"

namespace data {

SkillType MainHallUpgrades::TypeOf(int upgradeNumber) {
    constexpr SkillType kRotation[] = {SkillType::MaxHealth, SkillType::Dps, SkillType::AttackSpeed};
    // Numbers start at 1, and lower ones count as 1. Number 5 gives (5 - 1) % 3 = 1, which is Dps.
    return kRotation[static_cast<size_t>(std::max(1, upgradeNumber) - 1) % std::size(kRotation)];
}

int MainHallUpgrades::CostOf(int upgradeNumber) {
    if (const std::optional<int> cost = costs->TryGetCost(upgradeNumber)) return *cost;

    // Number 4 costs 4 * 1500 = 6000. The product is 64-bit, so a large number cannot overflow
    // before the clamp.
    const int fallback = ClampToInt(int64_t{std::max(1, upgradeNumber)} * MAIN_HALL_UPGRADE_BASE_COST);
    // insert reports true only for a new number, so each gap is logged once.
    if (mainHallFallbackCostWarnings.insert(upgradeNumber).second) {
        BetterDebug::LogWarning(fmt::format("MainHall upgrade cost missing for number {}. Using fallback cost {}.",
                                            upgradeNumber, fallback));
    }
    return fallback;
}

std::optional<int> MainHallUpgrades::MaxNumber() const {
    return costs->TryGetMaxUpgradeNumber();
}

bool MainHallUpgrades::IsAvailable(int upgradeNumber) const {
    // Without a known maximum the number is compared with itself, so it is available.
    return upgradeNumber <= MaxNumber().value_or(upgradeNumber);
}

} // namespace data
