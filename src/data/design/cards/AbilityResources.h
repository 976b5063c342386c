#pragma once

#include "data/design/StatData.h"
#include "data/design/cards/TowerDataResources.h"
#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"
#include <map>

namespace data {

struct AbilityStaticLevelData {
    std::map<StatTypes, float> staticStats;
};

struct AbilityStaticUpgradeData {
    StatList upgrades;
    FIELDS(upgrades)
};

/// The definition of one ability.
struct AbilityData {
    int id = 0;
    /// A text key, like `description`.
    std::string abilityName;
    std::string description;
    Sprite sprite;
    AbilityType abilityType = AbilityType::None;
    Prefab objectTemplate;
    TargetType targetType = TargetType::None;
    Sprite greenBlueprintSprite;
    ClassType classType = ClassType::None;
    /// The numbers of a new Common card. Those named in `growingStats` grow with level and rank, as a tower's damage
    /// does.
    StatList baseStats;
    std::vector<StatTypes> growingStats;
    float percentageMultiplier = 0.0f;
    float PM_Rank_Growth = 1.0f;
    /// The in-battle upgrade steps.
    std::vector<AbilityStaticUpgradeData> staticUpgradeData;
    FIELDS(id, abilityName, description, sprite, abilityType, objectTemplate, targetType, greenBlueprintSprite,
           classType, baseStats, growingStats, percentageMultiplier, PM_Rank_Growth, staticUpgradeData)

    /// The level table of each rank, indexed by the card's stored level.
    std::map<RarityType, std::vector<AbilityStaticLevelData>> staticDataBasedRarity;

    /// Fills the level table of each of the given ranks.
    void BuildLevels(const std::vector<RankMultiplier>& ranks);
    /// A rank without a table uses the nearest below it; the level is clamped.
    StatList GetStats(int level, RarityType rarity) const;
};

struct AbilityResources {
    std::vector<RankMultiplier> rankMultipliers;
    std::vector<AbilityData> abilityDatas;
    FIELDS(rankMultipliers, abilityDatas)

    void OnDeserialized();
};

} // namespace data
