#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace battle {

/// The recoil of one of the main hall's barrels.
class MainHallWeaponVisual : public Component {
public:
    /// The direction is in the space of the barrel's parent; with none, the old one stays.
    void BindBarrel(Ref<Transform> barrel, Vec3 recoilDirection = Vec3(0));
    void PlayAttackAnimation();

private:
    OptionalRef<Transform> cannonBarrelTransform;
    float recoilDistance = 0.22f;
    float overshootDistance = 0.025f;
    float recoilTime = 0.055f;
    float returnTime = 0.16f;
    float settleTime = 0.08f;
    FIELDS(cannonBarrelTransform, recoilDistance, overshootDistance, recoilTime, returnTime, settleTime)

    Tween _recoilSeq;
    std::optional<Vec3> _barrelRestLocalPosition;
    Vec3 _localRecoilDirection{0, 0, -1};
};

} // namespace battle
