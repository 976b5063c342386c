#include "battle/ui/screen/widgets/ScaleAnimation.h"

#include "engine/ui/Image.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(ScaleAnimation)

void ScaleAnimation::OnCreated() {
    minScaleMultiplier = std::max(minScaleMultiplier, 0.0f);
    maxScaleMultiplier = std::max(maxScaleMultiplier, 0.0f);
    if (minScaleMultiplier > maxScaleMultiplier) std::swap(minScaleMultiplier, maxScaleMultiplier);
    if (!targetTransform) targetTransform = targetImage ? targetImage->GetTransform() : GetTransform();
    initialScale = targetTransform->LocalScale();
}

void ScaleAnimation::OnEnabled() {
    if (duration <= 0) return;
    const Vec3 small = initialScale * minScaleMultiplier;
    const Vec3 large = initialScale * maxScaleMultiplier;
    targetTransform->SetLocalScale(small);
    scaleSequence = Sequence::Create(this, {.useUnscaledTime = useUnscaledTime});
    scaleSequence.Chain(TweenUtils::DOScale(targetTransform, large, duration / 2, {.ease = ease}));
    scaleSequence.Chain(TweenUtils::DOScale(targetTransform, small, duration / 2, {.ease = ease}));
    if (useYoyoLoop) scaleSequence.SetRemainingCycles(kEndlessCycles);
}

void ScaleAnimation::OnDisabled() {
    scaleSequence.Stop();
    if (targetTransform) targetTransform->SetLocalScale(initialScale);
}

} // namespace battle
