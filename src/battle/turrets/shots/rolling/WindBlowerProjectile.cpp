/*
 * Pushes back the enemies that a box around the moving shot touches. Init takes the shot's values
 * and empties the record of knocked enemies; each Sweep then overlaps the box, filters what it
 * finds and hands the rest to Push. The record pairs an object's id with its deactivation count,
 * so a pooled enemy that returns to the board counts as a new one.
 */
#include "battle/turrets/shots/rolling/WindBlowerProjectile.h"

#include "battle/damage/Hurtbox.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/ground/BoardGeometry.h"
#include "engine/physics/Physics.h"

namespace battle {

namespace {
constexpr float kNoHeadingSqr = 1e-4f;
/// Of the ground that an enemy has gained since its last push. If gusts could take it all, they would hold a walker for
/// ever, perhaps where no tower reaches, and the wave would never end.
constexpr float kMostGroundTakenBack = 0.9f;
} // namespace

REGISTER_COMPONENT(WindBlowerProjectile)

void WindBlowerProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<WindBlowerProjectileData>();
    pushForce = shot.pushForce;
    knockedEnemies.clear();
    Load(shot);
}

float WindBlowerProjectile::DistanceTo(Vec3 point) const {
    return DistanceXZ(GetTransform()->Position(), point);
}

void WindBlowerProjectile::Sweep() {
    const Vec3 position = GetTransform()->Position();
    const Shape box = Shape::Box(position, detectionBoxSize / 2.0f, kNoRotation);
    for (const Ref<Collider>& collider : Physics::Overlap(box, enemyLayer)) {
        if (HasKnocked(collider->Owner())) continue;
        const Ref<Hurtbox> hurtbox = collider->GetComponent<Hurtbox>();
        if (!hurtbox || !SharesKind(hurtbox->targetType, targetType)) continue;
        const Ref<BaseEnemy> enemy = hurtbox->Killable().As<BaseEnemy>();
        if (!enemy || enemy->IsDead() || enemy->GetTargetType() != targetType || !WalksAlongWind(*enemy)) continue;
        // Recorded before Push, so an enemy that has gained no ground yet is also used up for this
        // shot.
        knockedEnemies.emplace(collider->Owner()->Id(), collider->Owner()->Deactivations());
        Push(*enemy);
    }
}

void WindBlowerProjectile::Push(BaseEnemy& enemy) const {
    // With pushForce 2 and 1 unit of ground gained, force is min(2, 0.9) = 0.9 and the stun lasts
    // 45% of stunDuration. A pushForce of 0 never reaches the division, because force must be
    // above 0.
    const float force = std::min(pushForce, kMostGroundTakenBack * enemy.Mover()->GroundGainedSinceKnockBack());
    if (force > 0) enemy.KnockBack(GetTransform()->Position(), stunDuration * force / pushForce, force);
}

bool WindBlowerProjectile::HasKnocked(Ref<SceneObject> enemy) const {
    return knockedEnemies.contains({enemy->Id(), enemy->Deactivations()});
}

bool WindBlowerProjectile::WalksAlongWind(const BaseEnemy& enemy) const {
    const Vec3 heading = WithY(enemy.GetTransform()->Forward(), 0);
    if (SqrLength(heading) < kNoHeadingSqr) return false;
    const Vec3 wind = SqrLength(moveDirection) < kNoHeadingSqr ? WithY(GetTransform()->Forward(), 0) : moveDirection;
    const float angle = Angle(wind, heading);
    // At the default 45, angles of 0 to 45 and 135 to 180 pass: walking with the wind or against
    // it, but not across.
    return angle <= allowedAngleFromMovement || angle >= 180 - allowedAngleFromMovement;
}

} // namespace battle
