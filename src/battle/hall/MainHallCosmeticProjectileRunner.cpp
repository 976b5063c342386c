#include "battle/hall/MainHallCosmeticProjectileRunner.h"

#include "battle/damage/Hitbox.h"
#include "battle/damage/shots/BaseProjectile.h"
#include "foundation/pooling/PoolableObject.h"

namespace battle {

void MainHallCosmeticProjectileRunner::Play(Ref<BaseProjectile> shot, Vec3 start, Ref<Transform> aim,
                                            float unitsPerSecond, float maxLifetime, float arrivalDistance) {
    projectile = shot;
    target = aim;
    speed = unitsPerSecond;
    arriveDistance = arrivalDistance;
    lifeTimer = maxLifetime;
    GetTransform()->SetPosition(start);
    lastTargetPosition = aim ? aim->Position() : start;
    if (projectile->Vfx()) projectile->Vfx()->SetActive(true);
    for (const Ref<Hitbox>& hitbox : GetComponentsInChildren<Hitbox>(true))
        hitbox->SetEnabled(false);
}

void MainHallCosmeticProjectileRunner::OnFrame() {
    if (!projectile) return;
    lifeTimer -= Time::Delta();
    if (target) lastTargetPosition = target->Position();
    const Vec3 position = GetTransform()->Position();
    if (lifeTimer <= 0 || Distance(position, lastTargetPosition) <= arriveDistance) return End();

    GetTransform()->SetRotation(LookRotation(lastTargetPosition - position));
    GetTransform()->SetPosition(MoveTowards(position, lastTargetPosition, speed * Time::Delta()));
}

void MainHallCosmeticProjectileRunner::End() {
    if (projectile->Vfx()) projectile->Vfx()->SetActive(false);
    projectile = {};
    target = {};
    if (const auto poolable = GetComponent<PoolableObject>()) poolable->BackToPool();
}

} // namespace battle
