#pragma once

#include "data/design/cards/AbilityResources.h"
#include "data/records/CardItems.h"
#include "foundation/Prelude.h"

namespace data {

/// An ability's numbers during one battle. Reading a stat that the ability lacks throws.
class AbilityInGameData {
public:
    /// Raised for every instance, before the step's changes are applied.
    static inline Event<const AbilityInGameData&> OnUpgrade;

    /// The definition is design data, which outlives every battle.
    AbilityInGameData(const AbilityData& definition, const AbilityItem& card);

    const AbilityData& StaticData() const { return *staticData; }
    const AbilityItem& Card() const { return abilityItem; }
    int UpgradeLevel() const { return upgradeLevel; }

    bool IsDead() const;
    bool MaximumReached() const;
    float GetStateValue(StatTypes stat) const;
    float GetInitialStateValue(StatTypes stat) const;
    void Upgrade();

private:
    const AbilityData* staticData;
    AbilityItem abilityItem;
    int upgradeLevel = 0;
    std::map<StatTypes, float> inGameStats;
    std::map<StatTypes, float> initialStats;
};

} // namespace data
