/*
 * Grows a full level table for each enemy type from its first row, then serves rows by type and
 * level. `OnDeserialized` has to run before `Find`, which otherwise meets empty tables.
 */
#include "data/design/enemies/EnemyLevelResources.h"

#include "data/design/FindBy.h"

namespace data {

void EnemyLevelData::SyncStats() {
    enemyStats.clear();
    const auto add = [this](StatTypes type, float value) {
        // Negative means the enemy lacks the stat; 0 is a real value and is kept.
        if (value >= 0) enemyStats.push_back({EnumName(type), {}, type, value, OperationType::Replace});
    };
    add(StatTypes::MaxHealth, MaxHealth);
    add(StatTypes::Damage, Damage);
    add(StatTypes::AttackRate, AttackSpeed);
    add(StatTypes::MovementSpeed, MovementSpeed);
}

void EnemyLevelResources::OnDeserialized() {
    for (EnemiesLevelData& table : enemyLevelDatas) {
        table.levelData.clear();
        float health = table.firstLevel.MaxHealth;
        float damage = table.firstLevel.Damage;
        for (int level = 1; level <= levelCount; ++level) {
            EnemyLevelData& row = table.levelData.emplace_back(table.firstLevel);
            row.EnemyName = EnumName(table.enemyType);
            row.EnemyType = table.enemyType;
            row.Level = level;
            // Only the row is rounded, not the running value. From 10 with a growth of 1.04, level
            // 3 reaches 10.816 and shows 11; growing the rounded 10 would stay at 10.
            row.MaxHealth = Round(health);
            row.Damage = Round(damage);
            row.SkinOrder = (level - 1) / std::max(1, levelsPerSkin);
            row.SyncStats();
            health *= healthGrowth;
            damage *= damageGrowth;
        }
    }
}

const EnemyLevelData* EnemyLevelResources::Find(EnemyType type, int level) const {
    const EnemiesLevelData* table = FindBy(enemyLevelDatas, &EnemiesLevelData::enemyType, type);
    return table ? FindBy(table->levelData, &EnemyLevelData::Level, level) : nullptr;
}

} // namespace data
