#pragma once

#include "data/design/chapters/WaveConfig.h"
#include "foundation/Prelude.h"

namespace data {
struct BossLevelData;
}

namespace battle {

class ExperienceBar;

/// Turns a wave's entries into units: its enemies and then its bosses, on both paths side by side.
class WaveSpawner : public Component {
public:
    /// Gives the revive something to go by until the first boss comes.
    void EstimateBossHealth();
    float BossHealth() const { return bossHealth; }

    void Prepare(const WaveData& wave);
    Task<> SpawnWave(WaveData wave);
    int TotalEnemySpawn() const { return totalEnemySpawn; }
    int TotalBossSpawn() const { return totalBossSpawn; }
    bool HasSpawnedAll() const { return numberEnemySpawn >= totalEnemySpawn && numberBossSpawn >= totalBossSpawn; }

private:
    template <class Entry>
    using SpawnHandler = Task<> (WaveSpawner::*)(Entry);

    template <class Entry>
    Task<> SpawnEntities(std::vector<Entry> entries, SpawnHandler<Entry> spawnHandler);
    template <class Entry>
    Task<> SpawnGroup(std::vector<Entry> group, SpawnHandler<Entry> spawnHandler);
    Task<> HandleEnemySpawn(WaveEnemyData entry);
    Task<> HandleBossSpawn(WaveBossData entry);
    /// Counts from when that path's last unit was due, since a faster game must not thin a wave out.
    Seconds NextSpawn(int spawnPoint);
    Task<> SpawnEnemy(WaveEnemyData entry, bool isEpic);
    Task<> SpawnBoss(WaveBossData entry);
    BossLevelData BossNumbers() const;
    float RaisedIfEpic(float value) const;

    Ref<ExperienceBar> experience;
    float bossHealth = 0;
    /// A percentage.
    float epicModifer = 1.3f;
    FIELDS(experience, bossHealth, epicModifer)

    /// Of each path.
    std::array<double, 2> spawnDue{};
    int totalEnemySpawn = 0, numberEnemySpawn = 0;
    int totalBossSpawn = 0, numberBossSpawn = 0;
};

} // namespace battle
