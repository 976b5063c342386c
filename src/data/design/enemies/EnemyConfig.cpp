#include "data/design/enemies/EnemyConfig.h"

namespace data {

namespace {

Vec3 ScaleOf(const std::optional<Vector3DTO>& scale) {
    return scale ? scale->ToVector3() : Vec3(1);
}

/// A multiplier that is missing from the payload reads as 0, and would stop or hide every enemy.
void TakeIfPositive(float& multiplier, float value) {
    if (value > 0) multiplier = value;
}

} // namespace

float EnemyAnimationData::GetPlaybackSpeed(float targetMoveSpeed, float baseMoveSpeed) const {
    if (targetMoveSpeed <= 0) return 0;
    const float reference = referenceMoveSpeed > 0 ? referenceMoveSpeed : baseMoveSpeed;
    if (reference <= 0) return 1;
    const auto [slowest, fastest] = std::minmax(minPlaybackSpeed, maxPlaybackSpeed);
    return std::clamp(targetMoveSpeed / reference * speedMultiplier, slowest, fastest);
}

void EnemyConfig::SetData(const EnemyConfigDTO& data) {
    TakeIfPositive(speedMult, data.speedMult);
    TakeIfPositive(scaleMult, data.scaleMult);
    TakeIfPositive(bossScaleMult, data.bossScaleMult);
    spawnInterval = data.spawnInterval;
    nextWaveInterval = data.nextWaveInterval;
    useRandomSpawnPoints = data.useRandomSpawnPoints;
    minSpawnOffset = data.minSpawnOffset;
    maxSpawnOffset = data.maxSpawnOffset;

    enemyScaleData.clear();
    for (const auto& entry : data.enemyScaleData) {
        if (entry)
            enemyScaleData.push_back({static_cast<EnemyType>(entry->enemyType), ScaleOf(entry->scaleMultiplier)});
    }
    bossScaleData.clear();
    for (const auto& entry : data.bossScaleData) {
        if (entry) bossScaleData.push_back({static_cast<BossType>(entry->bossType), ScaleOf(entry->scaleMultiplier)});
    }
    enemyAnimationData.clear();
    for (const auto& entry : data.enemyAnimationData) {
        if (!entry) continue;
        enemyAnimationData.push_back({static_cast<EnemyType>(entry->enemyType), entry->speedMultiplier,
                                      entry->referenceMoveSpeed, entry->minPlaybackSpeed, entry->maxPlaybackSpeed});
    }
}

} // namespace data
