/*
 * Sends an arrow after a moving target until it hits, loses the target or runs out of time. Only
 * the hit deals damage.
 */
#include "battle/enemies/shots/RangerProjectile.h"

namespace battle {

namespace {
constexpr float kAimLift = 0.5f;
}

REGISTER_COMPONENT(RangerProjectile)

void RangerProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<RangerProjectileData>();
    Load(shot.startPosition, shot.target);
    damage = shot.damage;
    sourceClass = shot.sourceClass;
    damageSource = shot.damageSource;
    lifeTimer = lifetime;
    ShowVfx(true);
}

void RangerProjectile::Fly() {
    if (!target.IsAvailable()) return OnEnd();

    const Vec3 aim = target.Position() + kUp * kAimLift;
    const Vec3 position = GetTransform()->Position();
    GetTransform()->SetPosition(MoveTowards(position, aim, MoveStep()));
    // Uses the position before this move: an arrow 0.15 away with a step of 0.2 hits now. Squares
    // spare the root.
    if (SqrDistance(position, aim) <= MoveStep() * MoveStep()) {
        HitTarget(damage, sourceClass, damageSource);
        return OnEnd();
    }
    // Counted after the hit test, so an arrow that arrives in its last step still hurts.
    lifeTimer -= Time::kFixedStep;
    if (lifeTimer <= 0) OnEnd();
}

void RangerProjectile::OnEnd() {
    ShowVfx(false);
    Finish();
}

} // namespace battle
