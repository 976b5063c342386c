/*
 * Turns bullet data into a loaded and armed ContactShot, and raises its aim a little above the
 * target's position.
 */
#include "battle/enemies/shots/EnemyBullet.h"

namespace battle {

namespace {
constexpr float kAimLift = 0.3f;
}

REGISTER_COMPONENT(EnemyBullet)

void EnemyBullet::Init(const BaseProjectileData& data) {
    // The second argument stands for the shooter and reaches only Arm, so a default one is enough
    // here.
    LoadBullet(data.As<EnemyBulletData>(), BaseProjectileData());
}

void EnemyBullet::LoadBullet(const EnemyBulletData& shot, const BaseProjectileData& shooter) {
    Load(shot.startPosition, shot.target);
    Arm(shot.damage, shot.range, shooter);
    BetterDebug::Log("Range : {}", shot.range);
}

Vec3 EnemyBullet::AimPoint(Vec3 targetPosition) const {
    return targetPosition + kUp * kAimLift;
}

void EnemyBullet::OnEnd() {
    BetterDebug::Log("OnEnd");
    ContactShot::OnEnd();
}

} // namespace battle
