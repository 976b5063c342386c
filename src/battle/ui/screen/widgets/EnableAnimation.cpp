#include "battle/ui/screen/widgets/EnableAnimation.h"

#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

constexpr float kStartScale = 0.01f;

} // namespace

REGISTER_COMPONENT(EnableAnimation)

void EnableAnimation::OnEnabled() {
    _enableTween.Stop();
    GetTransform()->SetLocalScale(Vec3(kStartScale));
    const float delay = delayBetweenItems * static_cast<float>(order);
    _enableTween = TweenUtils::DOScale(GetTransform(), 1, duration,
                                       {.ease = Ease::OutCubic, .delay = delay, .useUnscaledTime = true});
}

} // namespace battle
