#include "battle/turrets/weapons/TurningWeapon.h"

#include "battle/turrets/towers/TurretStats.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
constexpr float kOverheadSqrLength = 0.001f;
}

REGISTER_COMPONENT(TurningWeapon)

Ref<Transform> TurningWeapon::Head() const {
    const Ref<Transform>& head = AtTier(rotationParts, upgradeLevel);
    return head ? head : GetTransform();
}

Ref<Transform> TurningWeapon::FirePoint() const {
    const Ref<Transform>& point = AtTier(firePoints, upgradeLevel);
    return point ? point : Head();
}

void TurningWeapon::TurnHeadTo(Quat wanted) const {
    const Ref<Transform> head = Head();
    head->SetRotation(Slerp(head->Rotation(), wanted, rotationSpeed * Time::Delta()));
}

void TurningWeapon::TrackTarget() const {
    if (!CurrentTarget) return;
    const Vec3 flat = WithY(Normalized(ToTarget()), 0);
    if (SqrLength(flat) > kOverheadSqrLength) TurnHeadTo(LookRotation(flat));
}

void TurningWeapon::MoveToFirePoint(Transform& effect) const {
    effect.SetPosition(FirePoint()->Position());
    effect.SetRotation(FirePoint()->Rotation());
}

void TurningWeapon::FlashMuzzle() const {
    if (!muzzleParticle) return;
    MoveToFirePoint(muzzleVfx ? *muzzleVfx->GetTransform() : *muzzleParticle->GetTransform());
    muzzleParticle->Play();
}

} // namespace battle
