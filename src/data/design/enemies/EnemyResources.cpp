/*
 * Looks up the scale and animation tuning by enemy or boss type, and writes a level's numbers into
 * an enemy definition. The getters return pointers into the config's own lists, null when the type
 * has no entry, so `EnemyConfig::SetData` invalidates them.
 */
#include "data/design/enemies/EnemyResources.h"

#include "data/design/FindBy.h"
#include "data/design/enemies/EnemyLevelResources.h"

namespace data {

void EnemyData::SetStat(const EnemyLevelData& level) {
    range = level.Range;
    // Only stats already in the list are updated; a definition without a damage stat does not gain
    // one here.
    for (StatData& stat : stats) {
        if (stat.statType == StatTypes::MaxHealth) stat.statValue = level.MaxHealth;
        if (stat.statType == StatTypes::Damage) stat.statValue = level.Damage;
        if (stat.statType == StatTypes::AttackSpeed) stat.statValue = level.AttackSpeed;
        if (stat.statType == StatTypes::MovementSpeed) stat.statValue = level.MovementSpeed;
    }
}

const EnemyScaleData* EnemyResources::GetEnemyScaleData(EnemyType type) const {
    return FindBy(enemyConfig.enemyScaleData, &EnemyScaleData::enemyType, type);
}

const BossScaleData* EnemyResources::GetBossScaleData(BossType type) const {
    return FindBy(enemyConfig.bossScaleData, &BossScaleData::bossType, type);
}

const EnemyAnimationData* EnemyResources::GetEnemyAnimationData(EnemyType type) const {
    return FindBy(enemyConfig.enemyAnimationData, &EnemyAnimationData::enemyType, type);
}

// The reference points into a vector: adding an entry for another type may move the storage and
// leave it dangling.
EnemyAnimationData& EnemyResources::GetOrCreateEnemyAnimationData(EnemyType type) {
    auto& entries = enemyConfig.enemyAnimationData;
    if (EnemyAnimationData* entry = FindBy(entries, &EnemyAnimationData::enemyType, type)) return *entry;
    return entries.emplace_back(EnemyAnimationData{type});
}

} // namespace data
