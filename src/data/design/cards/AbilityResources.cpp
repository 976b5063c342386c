/*
 * Precomputes an ability's stats for each given rank and each level which that rank allows, so
 * that a lookup only has to pick a row. OnDeserialized builds the tables from the rank multipliers
 * and must run before GetStats, which finds no table otherwise.
 */
#include "data/design/cards/AbilityResources.h"

#include "data/design/cards/CardProgressionRules.h"
#include "data/design/cards/ItemLevelupCalculator.h"
#include "foundation/logging/BetterDebug.h"

namespace data {

namespace {

AbilityStaticLevelData GrowLevel(const AbilityData& ability, const RankMultiplier& rank, int level) {
    AbilityStaticLevelData row;
    for (const StatData& stat : ability.baseStats)
        row.staticStats[stat.statType] = stat.statValue;
    // Overwrites the base values copied above; stats that are not listed keep them at every level.
    for (const StatTypes type : ability.growingStats) {
        row.staticStats[type] = ItemLevelupCalculator::CalculateRankedValue(
            StatValue(ability.baseStats, type), ability.percentageMultiplier, ability.PM_Rank_Growth, level, rank);
    }
    return row;
}

// The map runs in ascending rank, so the last match is the nearest: with tables for ranks 1 and 3,
// rank 2 gets the table of rank 1. Skipping empty tables is what lets GetStats clamp to size minus
// one.
const std::vector<AbilityStaticLevelData>* FindTable(const AbilityData& ability, RarityType rarity) {
    const std::vector<AbilityStaticLevelData>* best = nullptr;
    for (const auto& [rank, table] : ability.staticDataBasedRarity) {
        if (rank <= rarity && !table.empty()) best = &table;
    }
    return best;
}

} // namespace

void AbilityData::BuildLevels(const std::vector<RankMultiplier>& ranks) {
    staticDataBasedRarity.clear();
    for (const RankMultiplier& rank : ranks) {
        const int levelCount = CardProgressionRules::GetMaxDisplayLevel(rank.rarityType);
        auto& table = staticDataBasedRarity[rank.rarityType];
        // Rows are zero-based like the stored level: rank 2 has rows 0 to 19.
        for (int level = 0; level < levelCount; ++level)
            table.push_back(GrowLevel(*this, rank, level));
    }
}

StatList AbilityData::GetStats(int level, RarityType rarity) const {
    const auto* table = FindTable(*this, rarity);
    if (!table) {
        BetterDebug::LogError(
            fmt::format("No ability stats are configured for {} at or below rarity {}.", abilityType, rarity));
        return {};
    }
    // A rank 2 card at level 14 that falls back to the ten rows of rank 1 gets row 9.
    const int validLevel = std::clamp(level, 0, static_cast<int>(table->size()) - 1);
    if (validLevel != level) {
        BetterDebug::LogWarning(
            fmt::format("Requested level {} is out of bounds. Using closest valid level {} for rarity {}.", level,
                        validLevel, rarity));
    }
    StatList stats;
    for (const auto& [type, value] : (*table)[static_cast<size_t>(validLevel)].staticStats)
        stats.push_back({{}, {}, type, value});
    return stats;
}

void AbilityResources::OnDeserialized() {
    for (AbilityData& ability : abilityDatas)
        ability.BuildLevels(rankMultipliers);
}

} // namespace data
