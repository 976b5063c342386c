/*
 * Flies straight at the aim point, and lets EnemyBullet's ending run only while the bullet is
 * loaded.
 */
#include "battle/turrets/shots/DroneLauncherBullet.h"

namespace battle {

REGISTER_COMPONENT(DroneLauncherBullet)

void DroneLauncherBullet::Init(const BaseProjectileData& data) {
    const auto& bullet = data.As<EnemyBulletData>();
    LoadBullet(bullet, bullet);
}

void DroneLauncherBullet::Fly() {
    if (!target.GetTransform()) return OnEnd();
    const Vec3 from = GetTransform()->Position();
    const Vec3 aim = AimPoint(target.Position());
    GetTransform()->SetPosition(MoveTowards(from, aim, MoveStep()));
    // The direction is measured from before the move; afterwards it would be zero on arrival.
    Face(aim - from);
}

void DroneLauncherBullet::OnEnd() {
    if (IsLoaded()) EnemyBullet::OnEnd();
}

} // namespace battle
