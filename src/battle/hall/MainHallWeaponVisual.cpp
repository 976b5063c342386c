#include "battle/hall/MainHallWeaponVisual.h"

#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kMinDirectionSqr = 0.0001f;
}

REGISTER_COMPONENT(MainHallWeaponVisual)

void MainHallWeaponVisual::BindBarrel(Ref<Transform> barrel, Vec3 recoilDirection) {
    cannonBarrelTransform = barrel;
    _barrelRestLocalPosition.reset();
    if (SqrLength(recoilDirection) > kMinDirectionSqr) _localRecoilDirection = Normalized(recoilDirection);
}

void MainHallWeaponVisual::PlayAttackAnimation() {
    const Ref<Transform> barrel = cannonBarrelTransform;
    if (!barrel) return;
    if (!_barrelRestLocalPosition) _barrelRestLocalPosition = barrel->LocalPosition();
    _recoilSeq.Stop();
    barrel->SetLocalPosition(*_barrelRestLocalPosition);

    const auto move = [&](float distance, float seconds, Ease ease) {
        return TweenUtils::DOLocalMove(barrel, *_barrelRestLocalPosition + _localRecoilDirection * distance, seconds,
                                       {.ease = ease});
    };
    _recoilSeq = Sequence::Create(this)
                     .Chain(move(recoilDistance, recoilTime, Ease::OutCubic))
                     .Chain(move(-overshootDistance, returnTime, Ease::OutSine))
                     .Chain(move(0, settleTime, Ease::OutSine));
}

} // namespace battle
