#include "battle/ui/screen/widgets/UIPulseScale.h"

#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

constexpr float kShortestSwing = 0.01f;

} // namespace

REGISTER_COMPONENT(UIPulseScale)

void UIPulseScale::OnBound() {
    minScaleMultiplier = std::max(minScaleMultiplier, 0.0f);
    maxScaleMultiplier = std::max(maxScaleMultiplier, minScaleMultiplier);
    fallDuration = std::max(fallDuration, kShortestSwing);
    reboundDuration = std::max(reboundDuration, kShortestSwing);
    groundContactDuration = std::max(groundContactDuration, 0.0f);
    topPauseDuration = std::max(topPauseDuration, 0.0f);
}

void UIPulseScale::OnEnabled() {
    if (!_initialScale) _initialScale = GetTransform()->LocalScale();
    if (playOnEnable) PlayAnimation();
}

void UIPulseScale::PlayAnimation() {
    if (!IsActiveAndEnabled()) return;
    paused = false;
    if (_pulseSequence.IsAlive()) {
        _pulseSequence.SetPaused(false);
        return;
    }
    const Ref<Transform> target = GetTransform();
    const Vec3 top = *_initialScale * maxScaleMultiplier;
    const Vec3 bottom = *_initialScale * minScaleMultiplier;
    target->SetLocalScale(top);
    _pulseSequence = Sequence::Create(this, {.useUnscaledTime = useUnscaledTime})
                         .Chain(TweenUtils::DOScale(target, bottom, fallDuration, {.ease = Ease::InQuad}))
                         .ChainDelay(groundContactDuration)
                         .Chain(TweenUtils::DOScale(target, top, reboundDuration, {.ease = Ease::OutQuad}))
                         .ChainDelay(topPauseDuration)
                         .SetRemainingCycles(kEndlessCycles);
}

void UIPulseScale::PauseAnimation() {
    paused = true;
    _pulseSequence.SetPaused(true);
}

void UIPulseScale::StopAnimation(bool resetScale) {
    _pulseSequence.Stop();
    if (resetScale && _initialScale) GetTransform()->SetLocalScale(*_initialScale);
}

} // namespace battle
