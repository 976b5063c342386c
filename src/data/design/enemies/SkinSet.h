#pragma once

#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace data {

struct LevelRangeSkin {
    int minLevel = 1;
    int maxLevel = 1;
    Prefab skinTemplate;
    FIELDS(minLevel, maxLevel, skinTemplate)

    /// A range written backwards holds its minimum alone.
    int LastLevel() const { return std::max(minLevel, maxLevel); }
    bool Contains(int level) const { return minLevel <= level && level <= LastLevel(); }
};

/// The models that a troop wears as its level rises.
struct TroopSkinSet {
    std::string name;
    Prefab fallbackSkin;
    std::vector<LevelRangeSkin> levelSkins;
    FIELDS(name, fallbackSkin, levelSkins)

    /// Empty, with a warning, when the set has no skin at all.
    Prefab GetSkinTemplateForLevel(int level) const;
};

/// The models that an enemy type wears as its level rises.
struct EnemySkinSet {
    std::string name;
    EnemyType enemyType = EnemyType::None;
    Prefab fallbackSkin;
    std::vector<LevelRangeSkin> levelSkins;
    FIELDS(name, enemyType, fallbackSkin, levelSkins)

    Prefab GetSkinTemplateForLevel(int level) const;
};

} // namespace data
