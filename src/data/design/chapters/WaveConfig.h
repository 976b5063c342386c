#pragma once

#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace data {

ENUM(WaveStartCondition, EnemiesSpawnEnd = 0, AllEnemiesDied = 1, TimePassed = 2)

struct WaveEnemyData {
    EnemyType enemyType = EnemyType::None;
    /// The path that the enemies walk: 1 or 2.
    int spawnPoint = 0;
    int enemyLevel = 0;
    int count = 0;
};

struct WaveBossData {
    BossType bossType = BossType::None;
    int spawnPoint = 0;
    int bossLevel = 0;
    int count = 0;
};

struct WaveData {
    WaveStartCondition nextWaveStartCondition = WaveStartCondition::EnemiesSpawnEnd;
    /// Seconds, for `TimePassed`.
    float timeToNextWave = 10.0f;
    std::vector<WaveBossData> waveBossDatas;
    std::vector<WaveEnemyData> waveEnemyDatas;
    FIELDS(nextWaveStartCondition, timeToNextWave, waveBossDatas, waveEnemyDatas)

    /// Bosses included.
    int TotalEnemyCount() const;
};

struct WaveConfig {
    std::vector<WaveData> waveEnemyDatas;
    FIELDS(waveEnemyDatas)

    int GetTotalEnemy() const;
    int WaveCount() const { return static_cast<int>(waveEnemyDatas.size()); }
};

/// A remote replacement for wave `w` (from 1) of the chapter whose id is `c`.
struct OverrideWaveConfig {
    int c = 0;
    int w = 0;
    WaveStartCondition nextWaveStartCondition = WaveStartCondition::EnemiesSpawnEnd;
    float timeToNextWave = 0.0f;
    std::vector<WaveBossData> waveBossDatas;
    std::vector<WaveEnemyData> waveEnemyDatas;
    FIELDS(c, w, nextWaveStartCondition, timeToNextWave, waveBossDatas, waveEnemyDatas)
};

using OverrideWaveConfigRemoteData = std::vector<OverrideWaveConfig>;

/// Holds the remote wave overrides until they are applied.
struct OverrideWaveConfigLocalData {
    std::vector<OverrideWaveConfig> Value;

    void SetData(const OverrideWaveConfigRemoteData& data);
};

} // namespace data

namespace engine {

/// In content an entry is also a short text: count, type, level and, for path 2, the path, as in "6 Ranger L12 P2".
ENGINE_DECLARE_CODEC(data::WaveEnemyData);
ENGINE_DECLARE_CODEC(data::WaveBossData);

} // namespace engine
