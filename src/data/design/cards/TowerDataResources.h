#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace data {

/// The numbers from which a tower card's stats grow.
struct SheetTowerData {
    TurretType Name = TurretType::None;
    float Fundamental_Damage = 0.0f;
    float Attack_Rate = 0.0f;
    /// Percent of the fundamental value gained with each level.
    float Percentage_Multiplier = 0.0f;
    /// Each rank multiplies that percentage by this.
    float PM_Rank_Growth = 1.0f;
    float Special_Stat_1 = 0.0f;
    float Special_Stat_2 = 0.0f;
    float Special_Stat_PM = 0.0f;
    float Special_Stat_2_PM = 0.0f;
    FIELDS(Name, Fundamental_Damage, Attack_Rate, Percentage_Multiplier, PM_Rank_Growth, Special_Stat_1, Special_Stat_2,
           Special_Stat_PM, Special_Stat_2_PM)
};

struct RankMultiplier {
    RarityType rarityType = RarityType::None;
    float rankMul = 1.0f;
    FIELDS(rarityType, rankMul)

    int Rank() const { return static_cast<int>(rarityType); }
};

struct TowerDataResources {
    std::vector<SheetTowerData> sheetTowerData;
    std::vector<RankMultiplier> damageRnkMultipliers;
    std::vector<RankMultiplier> rateRnkMultipliers;
    std::vector<RankMultiplier> laserDamageRankMultipliers;
    FIELDS(sheetTowerData, damageRnkMultipliers, rateRnkMultipliers, laserDamageRankMultipliers)
};

/// The price of raising a card to `Level`.
struct LevelupCost {
    int Level = 0;
    int BlueprintCost = 0;
    int CoinCost = 0;
    int LegendaryTokens = 0;
    FIELDS(Level, BlueprintCost, CoinCost, LegendaryTokens)
};

struct TowerLevelupCostResources {
    std::vector<LevelupCost> levelupCosts;
    FIELDS(levelupCosts)

    /// The row whose `Level` is `level`, or null.
    const LevelupCost* Find(int level) const;
};

} // namespace data
