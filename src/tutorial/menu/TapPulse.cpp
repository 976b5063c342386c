#include "tutorial/menu/TapPulse.h"

#include "economy/chests/views/ChestView.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Transform.h"
#include "foundation/tween/TweenUtils.h"

namespace tutorial {
namespace {
constexpr float kHandStartTime = 0.56f;
}

REGISTER_COMPONENT(TapPulse)

void TapPulse::Arm(Ref<Transform> control) {
    Disarm();
    target = control;
    restScale = control->LocalScale();
    chestView = control->GetComponentInParent<economy::ChestView>();
    if (chestView) chestView->PrepareTutorialHighlight();
    hasPlayedChestDrop = false;
    hand->Play("Idle", kHandStartTime);
    wasFingerDown = IsFingerDown();
}

void TapPulse::Disarm() {
    scaleTween.Stop();
    if (const auto scaled = std::exchange(target, {})) scaled->SetLocalScale(restScale);
    if (const auto chest = std::exchange(chestView, {})) chest->StopTutorialHighlightAnimation(true);
}

bool TapPulse::IsFingerDown() const {
    return Repeat(hand->NormalizedTime(), 1) >= handClickNormalizedTime;
}

void TapPulse::OnLateFrame() {
    if (!target || IsFingerDown() == wasFingerDown) return;
    wasFingerDown = !wasFingerDown;
    if (!wasFingerDown) return ScaleTo(1, targetScaleDownDuration);

    ScaleTo(targetClickScaleMultiplier, targetScaleUpDuration);
    if (chestView && !std::exchange(hasPlayedChestDrop, true)) chestView->PlayTutorialHighlightAnimation();
}

void TapPulse::ScaleTo(float factor, float seconds) {
    scaleTween.Stop();
    scaleTween =
        TweenUtils::DOScale(target, restScale * factor, seconds, {.ease = Ease::InOutSine, .useUnscaledTime = true});
}

} // namespace tutorial
