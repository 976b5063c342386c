#include "battle/core/hall/MainHallWeaponVisual.h"

#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kMinDirectionSqr = 0.0001f;
}

REGISTER_COMPONENT(MainHallWeaponVisual)

void MainHallWeaponVisual::BindBarrel(Ref<Transform> barrel, Vec3 recoilDirection) {
    cannonBarrelTransform = barrel;
    restPosition.reset();
    if (SqrLength(recoilDirection) > kMinDirectionSqr) localRecoilDirection = Normalized(recoilDirection);
}

void MainHallWeaponVisual::PlayAttackAnimation() {
    const Ref<Transform> barrel = cannonBarrelTransform;
    if (!barrel) return;
    if (!restPosition) restPosition = barrel->LocalPosition();
    recoilSequence.Stop();
    barrel->SetLocalPosition(*restPosition);

    const auto move = [&](float distance, float seconds, Ease ease) {
        return TweenUtils::DOLocalMove(barrel, *restPosition + localRecoilDirection * distance, seconds,
                                       {.ease = ease});
    };
    recoilSequence = Sequence::Create(this)
                         .Chain(move(recoilDistance, recoilTime, Ease::OutCubic))
                         .Chain(move(-overshootDistance, returnTime, Ease::OutSine))
                         .Chain(move(0, settleTime, Ease::OutSine));
}

} // namespace battle
