#pragma once

#include "battle/damage/CalculateDamage.h"
#include "battle/damage/IKillable.h"
#include "data/enums/EnemyTypes.h"

// The launch records: what a launcher tells a shot. A shot copies what it needs and keeps no reference to its record.
namespace battle {

class ITeslaBeamOwner;

struct BaseProjectileData {
    virtual ~BaseProjectileData() = default;

    /// This record as a kind's own; a record of another kind reads as an empty one.
    template <class Record>
    const Record& As() const {
        static const Record empty;
        const auto* own = dynamic_cast<const Record*>(this);
        return own ? *own : empty;
    }

    ClassType sourceClass = ClassType::None;
    /// The shooter, which the shot never hits.
    Ref<SceneObject> source;
    DamageSourceInfo damageSource;
};

struct AxeProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Ref<Transform> startPoint;
    /// Seconds, there and back.
    float time = 0;
    float damage = 0;
    float range = 0;
};

struct BoomerangProjectileData : BaseProjectileData {
    Vec3 startPosition{0};
    Vec3 direction{0};
    int tileCount = 0;
    float speed = 0;
    float damage = 0;
    float radius = 0;
    float critChance = 0;
    ClassType sourceClassType = ClassType::None;
    TargetType targetType = TargetType::Air;
};

/// What the shots that run along the road have in common.
struct RollingProjectileData : BaseProjectileData {
    /// Of the stun or knock-back.
    float duration = 0;
    Vec3 targetPosition{0};
    Vec3 startPosition{0};
    float damage = 0;
};

struct BowlingProjectileData : RollingProjectileData {};

struct WindBlowerProjectileData : RollingProjectileData {
    float pushForce = 0;
};

struct CannonProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{0};
    CalculateDamage::Roll damage;
    float damageRange = 0;
};

struct EnemyBulletData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{0};
    float damage = 0;
    float range = 0;
};

struct FrostGunProjectileData : BaseProjectileData {
    Ref<IKillable> target;
    Vec3 startPosition{0};
    CalculateDamage::Roll damage;
    float range = 0;
    float slowDownPercentage = 0;
};

struct HeavyBomberProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{0};
    float damage = 0;
    /// The blast radius. It and the speed count only above 0.
    float damageRange = 0;
    float damageRadius = 0;
    float speed = 0;
};

struct LaserDroneProjectileData : BaseProjectileData {
    Ref<Transform> target;
    float damage = 0;
    Vec3 startPosition{0};
    float range = 0;
    float speed = 0;
};

struct MortarProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{0};
    float damageRadius = 0;
    CalculateDamage::Roll damage;
    float arcHeight = 0;
};

struct RangerProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{0};
    CalculateDamage::Roll damage;
    float damageRange = 0;
};

struct SkygroundProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{0};
    CalculateDamage::Roll damage;
    float range = 0;
};

struct TeslaProjectileData : BaseProjectileData {
    Ref<ITeslaBeamOwner> Parent;
    Ref<Transform> Target;
    Ref<Transform> StartPosition;
    /// The longest that the beam may grow.
    float Range = 0;
    Color color = Color::White();
};

} // namespace battle
