#include "battle/ground/placing/ItemMotion.h"

#include "app/sound/SoundManager.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

using namespace TweenUtils;

Sequence PlacementMotion::Play(Ref<Transform> view, Vec3 carried, Vec3 rest, std::function<void()> onLanded) const {
    app::PlaySfx(EClipType::MoveTurret);
    return Sequence::Create(view, {.useUnscaledTime = true})
        .Chain(DOLocalMove(view, carried + kUp * liftYOffset, liftDuration, {.ease = liftEase}))
        .Chain(DOLocalMove(view, rest, dropDuration, {.ease = dropEase}))
        .ChainCallback(std::move(onLanded))
        .Chain(DOScale(view, scaleStart, scaleStartDuration, {.ease = scaleEase}))
        .Chain(DOScale(view, scaleSettle, scaleSettleDuration, {.ease = scaleEase}))
        .Chain(DOScale(view, scaleRest, scaleRestDuration, {.ease = scaleEase}));
}

Sequence RemovalMotion::Play(Ref<Transform> view) const {
    app::PlaySfx(EClipType::RemoveTurret);
    return Sequence::Create(view, {.useUnscaledTime = true})
        .Chain(DOShakeRotation(view, shakeDuration, shakeSoftStrength, {.vibrato = shakeVibrato}))
        .Chain(DOShakeRotation(view, shakeDuration, shakeStrongStrength, {.vibrato = shakeVibrato}))
        .Chain(DOScale(view, squashScale, squashDuration, {.ease = squashEase}))
        .Group(DOLocalMoveY(view, view->LocalPosition().y + liftAmount, liftDuration, {.ease = squashEase}))
        .Chain(DOScale(view, 0.0f, scaleOutDuration, {.ease = scaleOutEase}));
}

} // namespace battle
