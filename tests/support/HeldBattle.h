#pragma once

#include "support/BattleDriver.h"

namespace support {

/// A battle that never ends, at the highest game speed: towers of every kind along a long road, and a fixed number
/// of enemies, each replaced by one of its kind as it dies.
class HeldBattle {
public:
    /// With `None` no tower kills, but some enemies still blow themselves up.
    enum class Deaths { Replaced, None };

    /// The game must have booted.
    HeldBattle(Harness& game, int enemyCount, int towerCount, Deaths deaths = Deaths::Replaced);

    /// One frame.
    void Step();
    int Kills() const { return spawned - static_cast<int>(enemies.size()); }

private:
    void BuildTowers(int count);
    engine::Ref<battle::BaseEnemy> SpawnOnRoad(data::EnemyType type);

    Harness& game;
    BattleDriver driver{game};
    std::vector<engine::ActiveRef<battle::BaseEnemy>> enemies;
    Deaths deaths;
    int spawned = 0;
};

} // namespace support
