#pragma once

#include "battle/powers/boosters/BaseBooster.h"

namespace data {
struct EnemyData;
}

namespace battle {

class BaseBoss;
class BaseEnemy;
class EffectSpawner;

/// Turns every enemy and boss into a chicken for a moment, and then back. A unit whose chicken is killed stays gone,
/// and pays what it was worth. Each use keeps its own records, so uses may overlap.
class ChickenBoosterManager : public BaseBooster {
public:
    /// 0 for a record without that stat.
    static float GetMaxHealth(const EnemyData& data);

    void Init(const StatList& stats) override;
    void Action() override;

private:
    struct ConvertedUnit;
    struct ConvertedEnemyData;
    struct ConvertedBossData;

    Task<> ConvertEnemies();
    Task<> ConvertBosses();
    std::optional<ConvertedEnemyData> Convert(Ref<BaseEnemy> enemy);
    std::optional<ConvertedBossData> Convert(Ref<BaseBoss> boss);
    bool Restore(const ConvertedEnemyData& record);
    bool Restore(const ConvertedBossData& record);

    /// These two do what is the same for an enemy and a boss.
    template <class Unit>
    bool ReplaceWithChicken(Unit& unit, ConvertedUnit& record);
    template <class Unit>
    void TakeOverFromChicken(Unit& unit, const ConvertedUnit& record);

    /// How long units stay chickens, in game seconds.
    float cooldownTime = 0;
    Ref<EffectSpawner> particle;
    FIELDS(particle)
};

} // namespace battle
