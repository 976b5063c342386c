/*
 * Moves a bolt towards a point above its target, following it as it moves, and deals the damage on
 * arrival. Action ends the shot early if the target has no transform, and Fly ends it without
 * damage once the target is unavailable.
 */
#include "battle/enemies/shots/LaserDroneProjectile.h"

namespace battle {

namespace {
constexpr float kAimLift = 0.3f;
constexpr float kHitDistance = 0.1f;
} // namespace

REGISTER_COMPONENT(LaserDroneProjectile)

void LaserDroneProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<LaserDroneProjectileData>();
    Load(shot.startPosition, shot.target);
    damage = shot.damage;
    sourceClass = shot.sourceClass;
    damageSource = shot.damageSource;
    // A speed of zero or less keeps the present one.
    if (shot.speed > 0) speed = shot.speed;
}

void LaserDroneProjectile::Action() {
    if (target.GetTransform()) return HomingShot::Action();
    Log::Warning("LaserProjectile: Target is null.");
    OnEnd();
}

void LaserDroneProjectile::Fly() {
    if (!target.IsAvailable()) return OnEnd();

    const Vec3 aim = target.Position() + kUp * kAimLift;
    const Vec3 position = MoveTowards(GetTransform()->Position(), aim, MoveStep());
    GetTransform()->SetPosition(position);
    Face(aim - position);
    // Measured after the move, so the bolt hits in the same step that brings it within reach.
    if (Distance(position, aim) >= kHitDistance) return;
    HitTarget({damage, false}, sourceClass, damageSource);
    OnEnd();
}

} // namespace battle
