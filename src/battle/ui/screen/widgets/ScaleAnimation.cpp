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
    _initialScale = targetTransform->LocalScale();
}

void ScaleAnimation::OnEnabled() {
    if (duration <= 0) return;
    const Vec3 small = _initialScale * minScaleMultiplier;
    const Vec3 large = _initialScale * maxScaleMultiplier;
    targetTransform->SetLocalScale(small);
    _scaleSequence = Sequence::Create(this, {.useUnscaledTime = useUnscaledTime});
    _scaleSequence.Chain(TweenUtils::DOScale(targetTransform, large, duration / 2, {.ease = ease}));
    _scaleSequence.Chain(TweenUtils::DOScale(targetTransform, small, duration / 2, {.ease = ease}));
    if (useYoyoLoop) _scaleSequence.SetRemainingCycles(kEndlessCycles);
}

void ScaleAnimation::OnDisabled() {
    _scaleSequence.Stop();
    if (targetTransform) targetTransform->SetLocalScale(_initialScale);
}

} // namespace battle
