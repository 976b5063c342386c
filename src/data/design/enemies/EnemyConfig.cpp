/*
 * Carries the enemy tuning both ways between the live `EnemyConfig` and its payload form, and
 * works out how fast a walk animation plays. Outward, `From` copies the values and `ToJson` writes
 * them as text; inward, `FromJson` parses text and `ApplyTo` hands the result to `SetData`. Enum
 * values travel as plain ints, and scales as optional vectors.
 */
#include "data/design/enemies/EnemyConfig.h"

namespace data {

namespace {

// A scale left out of an entry means unscaled, (1, 1, 1), and not the zeros that a default
// `Vector3DTO` holds.
Vec3 ScaleOf(const std::optional<Vector3DTO>& scale) {
    return scale ? scale->ToVector3() : Vec3(1);
}

Vector3DTO DtoOf(Vec3 scale) {
    return {scale.x, scale.y, scale.z};
}

/// A multiplier that is missing from the payload reads as 0, and would stop or hide every enemy.
void TakeIfPositive(float& multiplier, float value) {
    if (value > 0) multiplier = value;
}

} // namespace

float EnemyAnimationData::GetPlaybackSpeed(float targetMoveSpeed, float baseMoveSpeed) const {
    // Must come before the clamp, which would lift the 0 of a standing enemy to the slowest
    // playback speed.
    if (targetMoveSpeed <= 0) return 0;
    const float reference = referenceMoveSpeed > 0 ? referenceMoveSpeed : baseMoveSpeed;
    if (reference <= 0) return 1;
    // `std::clamp` is undefined when its low bound exceeds the high one, so bounds entered the
    // wrong way round are put in order first.
    const auto [slowest, fastest] = std::minmax(minPlaybackSpeed, maxPlaybackSpeed);
    // With the default tuning and a base speed of 0.33, moving at 0.66 plays at 2, while moving at
    // 0.033 gives 0.1 and is raised to 0.2.
    return std::clamp(targetMoveSpeed / reference * speedMultiplier, slowest, fastest);
}

EnemyConfigDTO EnemyConfigDTO::From(const EnemyConfig& config) {
    EnemyConfigDTO dto;
    dto.speedMult = config.speedMult;
    dto.scaleMult = config.scaleMult;
    dto.bossScaleMult = config.bossScaleMult;
    dto.spawnInterval = config.spawnInterval;
    dto.nextWaveInterval = config.nextWaveInterval;
    dto.useRandomSpawnPoints = config.useRandomSpawnPoints;
    dto.minSpawnOffset = config.minSpawnOffset;
    dto.maxSpawnOffset = config.maxSpawnOffset;
    for (const EnemyScaleData& entry : config.enemyScaleData)
        dto.enemyScaleData.push_back(
            EnemyScaleDataDTO{static_cast<int>(entry.enemyType), DtoOf(entry.scaleMultiplier)});
    for (const BossScaleData& entry : config.bossScaleData)
        dto.bossScaleData.push_back(BossScaleDataDTO{static_cast<int>(entry.bossType), DtoOf(entry.scaleMultiplier)});
    for (const EnemyAnimationData& entry : config.enemyAnimationData) {
        dto.enemyAnimationData.push_back(EnemyAnimationDataDTO{static_cast<int>(entry.enemyType), entry.speedMultiplier,
                                                               entry.referenceMoveSpeed, entry.minPlaybackSpeed,
                                                               entry.maxPlaybackSpeed});
    }
    return dto;
}

EnemyConfigDTO EnemyConfigDTO::FromJson(const std::string& text) {
    return FromJsonText<EnemyConfigDTO>(text);
}

std::string EnemyConfigDTO::ToJson() const {
    return engine::ToJson(*this).Dump(true);
}

void EnemyConfigDTO::ApplyTo(EnemyConfig& config) const {
    config.SetData(*this);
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

    // The three lists are replaced, not merged: a type that the payload leaves out loses its
    // entry.
    enemyScaleData.clear();
    for (const auto& entry : data.enemyScaleData) {
        // An entry without a value is skipped, as reading through an empty optional is undefined.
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
