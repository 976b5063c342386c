/*
 * Holds the launch settings of each kind of shot as plain values. A shot's Init receives them as a
 * BaseProjectileData reference and casts with As to the kind it expects, so weapon and projectile
 * must agree on the record. Numbers start at zero and references empty, so a field left unset
 * means no damage, no range or no target.
 */
#pragma once

#include "battle/enemies/damage/IKillable.h"
#include "data/enums/EnemyTypes.h"

namespace battle {

// The flag travels with the amount, because the amount alone does not tell whether the roll was
// critical.
struct DamagePair {
    float amount = 0.0f;
    bool isCrit = false;
};

/// What a weapon hands to the projectile of one shot. Each kind of projectile has a record of its own.
struct BaseProjectileData {
    // Lets a derived record be destroyed through a base pointer without leaving its references
    // unreleased.
    virtual ~BaseProjectileData() = default;

    ClassType sourceClass = ClassType::None;
    Ref<SceneObject> source;
    DamageSourceInfo damageSource;
};

struct AxeProjectileData : BaseProjectileData {
    Ref<Transform> target;
    // A transform, not a position, so that each throw can read where the thrower's hand is now.
    Ref<Transform> startPoint;
    float time = 0.0f;
    float damage = 0.0f;
    float range = 0.0f;
};

struct BoomerangProjectileData : BaseProjectileData {
    Vec3 startPosition{};
    Vec3 direction{};
    int tileCount = 0;
    float speed = 0.0f;
    float damage = 0.0f;
    float radius = 0.0f;
    // A chance instead of a DamagePair, since the boomerang rolls for each victim separately.
    float critChance = 0.0f;
    // Separate from the inherited sourceClass; setting one leaves the other as it was.
    ClassType sourceClassType = ClassType::None;
    TargetType targetType = TargetType::Air;
};

struct BowlingProjectileData : BaseProjectileData {
    float duration = 0.0f;
    Vec3 targetPosition{};
    Vec3 startPosition{};
    float damage = 0.0f;
};

struct CannonProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{};
    DamagePair damage;
    float damageRange = 0.0f;
};

struct EnemyBulletData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{};
    float damage = 0.0f;
    float range = 0.0f;
};

struct FrostGunProjectileData : BaseProjectileData {
    ActiveRef<IKillable> target;
    Vec3 startPosition{};
    DamagePair damage;
    float range = 0.0f;
    float slowDownPercentage = 0.0f;
};

struct HeavyBomberProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{};
    float damage = 0.0f;
    float damageRange = 0.0f;
    float damageRadius = 0.0f;
    float speed = 0.0f;
};

struct LaserDroneProjectileData : BaseProjectileData {
    Ref<Transform> target;
    float damage = 0.0f;
    Vec3 startPosition{};
    float range = 0.0f;
    float speed = 0.0f;
};

struct MortarProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{};
    float damageRadius = 0.0f;
    DamagePair damage;
    float arcHeight = 0.0f;
};

struct RangerProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{};
    DamagePair damage;
    float damageRange = 0.0f;
};

struct SkygroundProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{};
    DamagePair damage;
    float range = 0.0f;
};

struct TeslaProjectileData : BaseProjectileData {
    Ref<Component> Parent;
    Ref<Transform> Target;
    // A transform despite its name, so the near end of the beam can follow its owner.
    Ref<Transform> StartPosition;
    float Range = 0.0f;
    Color color;
};

struct WindBlowerProjectileData : BaseProjectileData {
    float duration = 0.0f;
    Vec3 targetPosition{};
    Vec3 startPosition{};
    float damage = 0.0f;
    float pushForce = 0.0f;
};

} // namespace battle
