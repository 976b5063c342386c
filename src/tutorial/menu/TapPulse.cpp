/*
 * Follows the hand's looping animation and scales the armed control up when the finger goes down
 * and back when it lifts. Arm stores the control's rest scale, each later scale is worked out from
 * it, and Disarm puts it back.
 */
#include "tutorial/menu/TapPulse.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Transform.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/chests/slots/ChestView.h"

namespace tutorial {
namespace {
constexpr float kHandStartTime = 0.56f;
}

REGISTER_COMPONENT(TapPulse)

void TapPulse::Arm(Ref<Transform> control) {
    // The old control must get its scale back before the fields are overwritten, or arming the
    // same one twice would store a swollen scale as its rest.
    Disarm();
    _scaledTarget = control;
    _scaledTargetRestScale = control->LocalScale();
    _focusedChestView = control->GetComponentInParent<menu::ChestView>();
    if (_focusedChestView) _focusedChestView->PrepareTutorialHighlight();
    _hasPlayedChestDrop = false;
    hand->Play("Idle", kHandStartTime);
    wasFingerDown = IsFingerDown();
}

void TapPulse::Disarm() {
    // Stopped first, or the tween could write over the restored scale.
    _targetScaleTween.Stop();
    if (const auto scaled = std::exchange(_scaledTarget, {})) scaled->SetLocalScale(_scaledTargetRestScale);
    if (const auto chest = std::exchange(_focusedChestView, {})) chest->StopTutorialHighlightAnimation(true);
}

bool TapPulse::IsFingerDown() const {
    // Only the fraction counts, as the time grows with each loop: 3.7 gives 0.7, past 0.61404, so
    // the finger is down.
    return Repeat(hand->NormalizedTime(), 1) >= handClickNormalizedTime;
}

void TapPulse::OnLateFrame() {
    // Acts only on the frame where the finger's state flips, so a tween is not restarted in every
    // frame.
    if (!_scaledTarget || IsFingerDown() == wasFingerDown) return;
    wasFingerDown = !wasFingerDown;
    if (!wasFingerDown) return ScaleTo(1, targetScaleDownDuration);

    ScaleTo(targetClickScaleMultiplier, targetScaleUpDuration);
    if (_focusedChestView && !std::exchange(_hasPlayedChestDrop, true))
        _focusedChestView->PlayTutorialHighlightAnimation();
}

void TapPulse::ScaleTo(float factor, float seconds) {
    _targetScaleTween.Stop();
    _targetScaleTween = TweenUtils::DOScale(_scaledTarget, _scaledTargetRestScale * factor, seconds,
                                            {.ease = Ease::InOutSine, .useUnscaledTime = true});
}

} // namespace tutorial
