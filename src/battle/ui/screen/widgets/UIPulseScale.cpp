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
    if (!initialScale) initialScale = GetTransform()->LocalScale();
    if (playOnEnable) PlayAnimation();
}

void UIPulseScale::PlayAnimation() {
    if (!IsActiveAndEnabled()) return;
    paused = false;
    if (pulseSequence.IsAlive()) {
        pulseSequence.SetPaused(false);
        return;
    }
    const Ref<Transform> target = GetTransform();
    const Vec3 top = *initialScale * maxScaleMultiplier;
    const Vec3 bottom = *initialScale * minScaleMultiplier;
    target->SetLocalScale(top);
    pulseSequence = Sequence::Create(this, {.useUnscaledTime = useUnscaledTime})
                        .Chain(TweenUtils::DOScale(target, bottom, fallDuration, {.ease = Ease::InQuad}))
                        .ChainDelay(groundContactDuration)
                        .Chain(TweenUtils::DOScale(target, top, reboundDuration, {.ease = Ease::OutQuad}))
                        .ChainDelay(topPauseDuration)
                        .SetRemainingCycles(kEndlessCycles);
}

void UIPulseScale::PauseAnimation() {
    paused = true;
    pulseSequence.SetPaused(true);
}

void UIPulseScale::StopAnimation(bool resetScale) {
    pulseSequence.Stop();
    if (resetScale && initialScale) GetTransform()->SetLocalScale(*initialScale);
}

} // namespace battle
