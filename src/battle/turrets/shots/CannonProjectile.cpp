/*
 * Chases a target in fixed steps under a life timer, which ends the flight even if the hitbox
 * never reports a hit. Each step refreshes the remembered position first, then waits, ends or
 * moves.
 */
#include "battle/turrets/shots/CannonProjectile.h"

#include "battle/damage/Hitbox.h"

namespace battle {

REGISTER_COMPONENT(CannonProjectile)

void CannonProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<CannonProjectileData>();
    Load(shot.startPosition, shot.target);
    lastTargetPosition = shot.target ? shot.target->Position() : shot.startPosition;
    lifeTimer = maxLifetime;
    Arm(shot.damage.damage, shot.damageRange, shot);
    hitbox->SetIsCritical(shot.damage.isCrit);
    ShowVfx(true);
}

void CannonProjectile::Fly() {
    lifeTimer -= Time::kFixedStep;
    if (lifeTimer <= 0) return OnEnd();

    const bool isLost = !target.IsAvailable();
    if (!isLost) lastTargetPosition = target.Position();
    const float distance = Distance(GetTransform()->Position(), lastTargetPosition);
    if (distance <= arriveDistance) {
        // On a living target it waits for the hitbox.
        if (isLost) OnEnd();
        return;
    }
    // With the target gone, the last stretch is closed in one jump: with a step of 0.2 and 0.15
    // left, the ball lands on the spot and ends.
    if (isLost && distance <= MoveStep()) {
        GetTransform()->SetPosition(lastTargetPosition);
        return OnEnd();
    }
    StepToward(lastTargetPosition);
}

void CannonProjectile::OnEnd() {
    ShowVfx(false);
    ContactShot::OnEnd();
}

} // namespace battle
