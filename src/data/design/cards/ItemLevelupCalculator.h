#pragma once

#include "data/design/cards/TowerDataResources.h"
#include "foundation/Prelude.h"

namespace data {

struct StatData;
struct TurretItem;

/// Computes a tower card's numbers from its type, rank and level. A type without a row is an error and throws.
class ItemLevelupCalculator {
public:
    /// The value with which the card comes into battle, and which its info promises.
    static float CalculateStat(const TurretItem& card, const StatData& design);
    static float CalculateTurretBaseDamage(const TurretItem& card);
    static float CalculateRankAttackRate(const TurretItem& card);
    static float CalculateTurretSpecialStat(const TurretItem& card);
    static float CalculateTurretSpecialStat2(const TurretItem& card);
    static float CalculateHealth(const TurretItem& card);
    static float CalculateLaserDamageWithStep(const TurretItem& card, int step);
    static float GetLaserMultiplierByStep(int step);

    /// 1 for a rank that the list lacks.
    static RankMultiplier GetRankMultiplier(const std::vector<RankMultiplier>& multipliers, RarityType rarity);
    static float CalculateRankedValue(float fundamentalValue, float percentageMultiplier, float pmRankGrowth,
                                      int storedZeroBasedLevel, const RankMultiplier& rank);
};

} // namespace data
