/*
 * Holds an ability's stats twice: the current values, which upgrades change, and the starting
 * values, which stay fixed. The constructor fills both from the card's level and rank, and Upgrade
 * then applies one design step per call.
 */
#include "data/design/cards/AbilityInGameData.h"

namespace data {

AbilityInGameData::AbilityInGameData(const AbilityData& definition, const AbilityItem& card)
    : staticData(&definition), abilityItem(card) {
    for (const StatData& stat : definition.GetStats(card.level, card.rarityType))
        inGameStats[stat.statType] = stat.statValue;
    initialStats = inGameStats;
}

bool AbilityInGameData::IsDead() const {
    return GetStateValue(StatTypes::MaxHealth) <= 0;
}

bool AbilityInGameData::MaximumReached() const {
    return upgradeLevel >= static_cast<int>(staticData->staticUpgradeData.size());
}

float AbilityInGameData::GetStateValue(StatTypes stat) const {
    const auto found = inGameStats.find(stat);
    if (found == inGameStats.end())
        throw std::out_of_range(fmt::format("{} has no stat {}.", staticData->abilityType, stat));
    return found->second;
}

// Upgrade writes only stats that it could read, so both maps keep the same keys and the fallback
// ends in GetStateValue's exception.
float AbilityInGameData::GetInitialStateValue(StatTypes stat) const {
    const auto found = initialStats.find(stat);
    return found != initialStats.end() ? found->second : GetStateValue(stat);
}

void AbilityInGameData::Upgrade() {
    if (MaximumReached()) return;
    const AbilityStaticUpgradeData& step = staticData->staticUpgradeData[static_cast<size_t>(upgradeLevel)];
    ++upgradeLevel;
    // Listeners see the new upgrade level but still the old stats.
    OnUpgrade(*this);
    for (const StatData& change : step.upgrades) {
        // Changes apply in list order, so a second change to the same stat starts from the first
        // one's result.
        const float value = change.ModifyValue(GetStateValue(change.statType), GetInitialStateValue(change.statType));
        inGameStats[change.statType] = value;
    }
}

} // namespace data
