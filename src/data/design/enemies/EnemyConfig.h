/*
 * Defines the enemy tuning twice: as the live `EnemyConfig` with its shipped defaults, and as a
 * set of DTOs that mirror it for the remote payload. The DTO fields start at 0 or empty, so a
 * value that was never given can be told from a shipped default where the code checks for it. Data
 * enters the live form through `EnemyConfig::SetData` and leaves it through
 * `EnemyConfigDTO::From`. A new setting has to be added to both forms, both `FIELDS` lists and
 * both of these copies.
 */
#pragma once

#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"
#include <optional>

namespace data {

struct EnemyScaleData {
    EnemyType enemyType = EnemyType::None;
    Vec3 scaleMultiplier{1, 1, 1};
    FIELDS(enemyType, scaleMultiplier)
};

struct BossScaleData {
    BossType bossType = BossType::None;
    Vec3 scaleMultiplier{1, 1, 1};
    FIELDS(bossType, scaleMultiplier)
};

/// Matches an enemy's walk animation to its speed over the ground.
struct EnemyAnimationData {
    static constexpr float DefaultSpeedMultiplier = 1.0f;
    // 0 means no reference of its own: `GetPlaybackSpeed` then divides by the base move speed that
    // its caller passes.
    static constexpr float DefaultReferenceMoveSpeed = 0.0f;
    static constexpr float DefaultMinPlaybackSpeed = 0.2f;
    static constexpr float DefaultMaxPlaybackSpeed = 3.0f;

    EnemyType enemyType = EnemyType::None;
    float speedMultiplier = DefaultSpeedMultiplier;
    float referenceMoveSpeed = DefaultReferenceMoveSpeed;
    float minPlaybackSpeed = DefaultMinPlaybackSpeed;
    float maxPlaybackSpeed = DefaultMaxPlaybackSpeed;
    FIELDS(enemyType, speedMultiplier, referenceMoveSpeed, minPlaybackSpeed, maxPlaybackSpeed)

    float GetPlaybackSpeed(float targetMoveSpeed, float baseMoveSpeed) const;
    // The temporary is built from the current type before the assignment, so the type survives and
    // the other fields return to their defaults. This needs `enemyType` to stay the first member.
    void ResetWalkTuning() { *this = EnemyAnimationData{enemyType}; }
};

struct Vector3DTO {
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;
    FIELDS(x, y, z)

    Vec3 ToVector3() const { return {x, y, z}; }
};

struct EnemyScaleDataDTO {
    // The number behind an `EnemyType`, so renumbering that enum changes what an existing payload
    // means.
    int enemyType = 0;
    std::optional<Vector3DTO> scaleMultiplier;
    FIELDS(enemyType, scaleMultiplier)
};

struct BossScaleDataDTO {
    int bossType = 0;
    std::optional<Vector3DTO> scaleMultiplier;
    FIELDS(bossType, scaleMultiplier)
};

struct EnemyAnimationDataDTO {
    // `From` fills this struct by position, so the order of the members must match the order of
    // the values there.
    int enemyType = 0;
    float speedMultiplier = 0.0f;
    float referenceMoveSpeed = 0.0f;
    float minPlaybackSpeed = 0.0f;
    float maxPlaybackSpeed = 0.0f;
    FIELDS(enemyType, speedMultiplier, referenceMoveSpeed, minPlaybackSpeed, maxPlaybackSpeed)
};

// Declared ahead because the DTO's signatures name it, while the config below needs the DTO for
// its own `SetData`.
struct EnemyConfig;

/// The remote value "enemy_config".
struct EnemyConfigDTO {
    // For the three multipliers, 0 or less means not given, and `SetData` then keeps the value the
    // config already has.
    float speedMult = 0.0f;
    float scaleMult = 0.0f;
    float bossScaleMult = 0.0f;
    float spawnInterval = 0.0f;
    float nextWaveInterval = 0.0f;
    bool useRandomSpawnPoints = false;
    float minSpawnOffset = 0.0f;
    float maxSpawnOffset = 0.0f;
    std::vector<std::optional<EnemyScaleDataDTO>> enemyScaleData;
    std::vector<std::optional<BossScaleDataDTO>> bossScaleData;
    std::vector<std::optional<EnemyAnimationDataDTO>> enemyAnimationData;
    FIELDS(speedMult, scaleMult, bossScaleMult, spawnInterval, nextWaveInterval, useRandomSpawnPoints, minSpawnOffset,
           maxSpawnOffset, enemyScaleData, bossScaleData, enemyAnimationData)

    // For authoring a payload from the tuning in force, and trying one out.
    static EnemyConfigDTO From(const EnemyConfig& config);
    /// Throws `JsonError`.
    static EnemyConfigDTO FromJson(const std::string& text);
    std::string ToJson() const;
    // Changes the config in place and replaces its lists, so keep a copy of the config to return
    // to after a trial.
    void ApplyTo(EnemyConfig& config) const;
};

/// How all enemies are spawned and sized.
struct EnemyConfig {
    float speedMult = 1.25f;
    float scaleMult = 1.15f;
    float bossScaleMult = 1.3f;
    float spawnInterval = 0.6f;
    float nextWaveInterval = 4.0f;
    /// The offset from the path is drawn between the two bounds, instead of being one of them.
    bool useRandomSpawnPoints = false;
    float minSpawnOffset = -0.15f;
    float maxSpawnOffset = 0.15f;
    std::vector<EnemyScaleData> enemyScaleData;
    std::vector<BossScaleData> bossScaleData;
    std::vector<EnemyAnimationData> enemyAnimationData;
    FIELDS(speedMult, scaleMult, bossScaleMult, spawnInterval, nextWaveInterval, useRandomSpawnPoints, minSpawnOffset,
           maxSpawnOffset, enemyScaleData, bossScaleData, enemyAnimationData)

    void SetData(const EnemyConfigDTO& data);
};

} // namespace data
