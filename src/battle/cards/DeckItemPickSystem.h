#pragma once

#include "battle/cards/CardChoices.h"
#include "battle/cards/DrawCardSystem.h"
#include "foundation/Prelude.h"

namespace battle {

/// Turns the categories of a draw into card keys, of which none occurs twice.
class DeckItemPickSystem {
public:
    DeckItemPickSystem(CardChoices choices, Rng& random) : choices(std::move(choices)), random(random) {}

    CardKeys Get3FinalItem(const std::vector<EDrawCategory>& types, const CardKeys& excludedCards);
    /// One that the hand lacks, and none of the unwanted as long as the deck has another tower.
    std::string GetOneMoreItem(EDrawCategory type, const CardKeys& hand, const CardKeys& unwanted);

    static std::string GetTurretKey(TurretType type) { return EnumName(type); }
    static std::string GetTurretUpgradeKey(TurretType type) { return "UpgradeTurret " + EnumName(type); }
    static std::string GetAbilityUpgradeKey(AbilityType type) { return "UpgradeAbility " + EnumName(type); }
    static std::string GetRoadKey(RoadType type) { return EnumName(type); }
    static std::string GetMiscKey(DeckItemType type) { return EnumName(type); }
    static bool IsRoadKey(const std::string& key) { return ParseEnum<RoadType>(key).has_value(); }

private:
    static void OptimizeIfAllRoad(CardKeys& keys);
    std::string GetDeckItemBasedDrawCategory(EDrawCategory category);
    bool IsAnyTurretFree() const;
    std::string PickTurret();
    std::string GetUpgradeTower();
    DeckItemType PickRoadFlagItemBasedWeight();
    std::string PickRoadAndFlagItem();
    std::string PickMiscItem();
    std::string PickAbilityUpgrade();
    /// For when no road is left.
    std::string AnyFreeKey() const;
    bool IsPicked(const std::string& key) const;

    CardChoices choices;
    Rng& random;
    CardKeys _currentPickedItems;
};

} // namespace battle
