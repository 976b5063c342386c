#pragma once

#include "battle/enemies/units/BaseEnemy.h"
#include "data/enums/DeckItemTypes.h"

namespace battle {

class BaseProjectile;
class FlyingWingTweenAnimator;
struct BaseProjectileData;

/// An enemy whose projectiles deal its damage; its hitbox only finds what blocks it. Without an animator it shoots on
/// a timer.
class ShootingEnemy : public BaseEnemy {
public:
    void Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) override;
    void AttackActionStart() override { FaceAttackTarget(true); }
    void AttackAction() override;

protected:
    ShootingEnemy() = default;
    void OnAttackEvent() override;
    /// Gives the projectile, which is already at the fire point, its launch record.
    virtual void Load(BaseProjectile& projectile) = 0;

    Ref<Transform> firePoint;
    float projectileSpeed = 10;
    float fireTimer = 0;

private:
    void FireProjectile();

    ProjectileType projectileType = ProjectileType::None;
    FIELDS(firePoint, projectileType, projectileSpeed)
};

class RangerEnemy : public ShootingEnemy {
    void Load(BaseProjectile& projectile) override;
};

class LaserDroneEnemy : public ShootingEnemy {
    void Load(BaseProjectile& projectile) override;
};

/// Drops one bomb at the height of each swing of its wings.
class HeavyBomberEnemy : public ShootingEnemy {
public:
    HeavyBomberEnemy() { projectileSpeed = 5; }
    void Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) override;
    void AttackActionStart() override;
    void AttackAction() override;
    void OnAttackClipHit() override;

private:
    void OnAttackEvent() override;
    void OnSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> skinAnimator) override;
    void Load(BaseProjectile& projectile) override;

    float damageRadius = 0;
    FIELDS(damageRadius)

    Ref<FlyingWingTweenAnimator> wingAnimator;
    bool isAttacking = false;
};

} // namespace battle
