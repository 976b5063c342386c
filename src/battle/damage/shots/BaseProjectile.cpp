/*
 * Gives shots their shared helpers for look, impact, facing and pooling. The pool handle is
 * fetched once at binding, and its presence decides whether a shot can be returned.
 */
#include "battle/damage/shots/BaseProjectile.h"

#include "battle/damage/shots/ImpactEffects.h"
#include "battle/damage/shots/ShotTarget.h"
#include "foundation/pooling/PoolableObject.h"

namespace battle {

namespace {
constexpr float kNoOffsetSqr = 1e-10f;
}

REGISTER_COMPONENT(BaseProjectile)

bool BaseProjectile::TargetAvailable(Ref<Transform> target) {
    return ShotTarget(target).IsAvailable();
}

void BaseProjectile::OnBound() {
    poolableObject = GetComponent<PoolableObject>();
}

void BaseProjectile::ShowVfx(bool shown) {
    if (vfx) vfx->SetActive(shown);
}

void BaseProjectile::PlayImpact() const {
    ImpactEffects::Play(impactEffect, GetTransform()->Position());
}

void BaseProjectile::Face(Vec3 offset) {
    // The limit is squared, so an offset shorter than 0.00001 counts as none and the shot keeps
    // its last rotation.
    if (SqrLength(offset) >= kNoOffsetSqr) GetTransform()->SetRotation(LookRotation(offset));
}

void BaseProjectile::ReturnToPool() {
    if (poolableObject) poolableObject->BackToPool();
}

} // namespace battle
