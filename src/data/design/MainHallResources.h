#pragma once

#include "data/design/StatData.h"
#include "foundation/Prelude.h"

namespace data {

struct MainHallStatLevels;

/// The formulas behind the main hall's numbers.
struct MainHallStatMultiplier {
    static constexpr int boostValue = 5;

    static float MainHallHealth(int healthLevel);
    static float MainHallDamage(int damageLevel);
    static float MainHallAttackRate(int attackSpeedLevel);
    static float MainHallAttackSpeed(float attackRate);
    static float MainHallHealAmount(float maxHealth);
    static float MainHallHealBoostAmount(float maxHealth, float remainingTime);
    static float CalculateDamageDif(int currentLevel);
};

/// The main hall's numbers at the player's saved levels.
struct MainHallResourceData {
    /// The entries that the screens label the numbers with.
    StatList stats;
    FIELDS(stats)

    const MainHallStatLevels& StatLevels() const;
    float Health() const;
    float Damage() const;
    float CriticalDamage() const;
    float CriticalChance() const;
    float AttackRate() const;
    float AttackSpeed() const;

    const StatData* HealthStat() const { return FindStat(stats, StatTypes::MaxHealth); }
    const StatData* DamageStat() const { return FindStat(stats, StatTypes::Damage); }
    const StatData* CritcalChanceStat() const { return FindStat(stats, StatTypes::CritChance); }
    const StatData* AttackSpeedStat() const { return FindStat(stats, StatTypes::AttackSpeed); }
};

/// One row of the cost sheet, as its cells read.
struct MainHallUpgradeCost {
    std::string Number;
    std::string Cost;
    FIELDS(Number, Cost)
};

struct MainHallUpgradeCostResources {
    std::vector<MainHallUpgradeCost> upgradeCosts;
    FIELDS(upgradeCosts)

    std::optional<int> TryGetCost(int upgradeNumber) const;
    std::optional<int> TryGetMaxUpgradeNumber() const;
    /// A decimal is rounded, halves to the even neighbour.
    static std::optional<int> TryParseWholeNumber(std::string_view text);
};

} // namespace data
