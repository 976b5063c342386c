/*
 * Homes like any contact shot, but aims no lower than a set height and slows the victim as it
 * ends.
 */
#include "battle/turrets/shots/FrostGunPojetile.h"

#include "battle/enemies/movement/BaseMover.h"

namespace battle {

namespace {
constexpr float kAimHeight = 0.3f;
constexpr float kSlowSeconds = 5;
} // namespace

REGISTER_COMPONENT(FrostGunPojetile)

void FrostGunPojetile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<FrostGunProjectileData>();
    Load(shot.startPosition, shot.target ? shot.target->GetTransform() : Ref<Transform>());
    slowDownPercentage = shot.slowDownPercentage;
    Arm(shot.damage.damage, shot.range, shot);
}

// A target at height 0 is aimed at 0.3, a flier at height 2 at its own height.
Vec3 FrostGunPojetile::AimPoint(Vec3 targetPosition) const {
    // At a fixed height it would circle under a flier for ever.
    return WithY(targetPosition, std::max(targetPosition.y, kAimHeight));
}

void FrostGunPojetile::OnEnd() {
    // Done before the base ending, so the slow does not depend on what that leaves of the target.
    // A victim without a mover still gets the visual effect.
    if (const Ref<IKillable> victim = target.Killable()) {
        if (const Ref<BaseMover> mover = victim->GetActiveMover()) mover->SlowDown(slowDownPercentage, kSlowSeconds);
        victim->ApplyVisualEffect(EnemyVfxType::slowed, kSlowSeconds);
    }
    ContactShot::OnEnd();
}

} // namespace battle
