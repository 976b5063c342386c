#include "tutorial/menu/TargetPresenter.h"

#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "tutorial/focus/DarkBackground.h"
#include "tutorial/focus/TutorialClickGate.h"
#include "tutorial/menu/GuideMessage.h"
#include "tutorial/menu/TapPulse.h"

namespace tutorial {
namespace {

constexpr float kFrameSizeMultiplier = 0.95f;
constexpr float kRim = 30;
constexpr float kLargeTarget = 600;
constexpr float kSideInset = 80;
constexpr float kHandReach = 170;
/// The hand is drawn pointing up, with a tilt of 16 degrees.
constexpr float kTopDegrees = 94;
constexpr float kSideDegrees = 20;

/// A hand from the side comes from below, as long as the screen has room for it there.
bool ComesFromAbove(HandPosition position, const Rect& target) {
    return position == HandPosition::Top || target.Min().y < kHandReach * Canvas::ScreenScale();
}

/// From the middle of a target of that size, in layout units. It touches the rim, so that the hand hides neither the
/// target's picture nor its words; a large one has room for both.
Vec2 FingertipOffset(HandPosition position, bool fromAbove, Vec2 size) {
    const float rim = size.y > kLargeTarget ? 0 : std::max(size.y / 2 - kRim, 0.0f);
    const float side = position == HandPosition::Top ? 0 : std::max(size.x / 2 - kSideInset, 0.0f);
    return {position == HandPosition::Left ? -side : side, fromAbove ? rim : -rim};
}

/// The hand lies to the right of its fingertip unless it is mirrored. Near an edge it takes the side that has room.
bool IsHandMirrored(float fingertipX, bool wanted) {
    const float reach = kHandReach * Canvas::ScreenScale();
    if (fingertipX < reach) return false;
    return wanted || fingertipX + reach > Screen::Size().x;
}

} // namespace

REGISTER_COMPONENT(TargetPresenter)

void TargetPresenter::Show(Ref<Button> button, const FocusStyle& newStyle, bool pulses) {
    Hide();
    _focusedInteractionTarget = button;
    style = newStyle;
    if (style.exclusive) {
        darkBackground->SetActive(true);
        const Ref<RectTransform> frame = menu::BottomMenuUI::Instance()->GetTutorialFocusRect(button);
        const bool isLifted = lift.ElevateFocusedTarget(frame, RectTransform::Of(darkBackground));
        const Vec3 scale = frame->LocalScale() * kFrameSizeMultiplier;
        darkBackground->SetTarget(frame, {}, scale.x, scale.y,
                                  isLifted ? TutorialFocusShape::Solid : TutorialFocusShape::Rectangle, true);
    }
    message->Show(style.message);
    PlaceHand();
    if (pulses) tapPulse->Arm(button->GetTransform());
}

void TargetPresenter::Hide() {
    tapPulse->Disarm();
    lift.RestoreFocusedTarget();
    _focusedInteractionTarget = {};
    darkBackground->SetActive(false);
    hand->SetActive(false);
    message->Show({});
}

Ref<Button> TargetPresenter::PointedAt() const {
    if (!_focusedInteractionTarget || !_focusedInteractionTarget->IsActive()) return {};
    // A mere hint must not be drawn over what the player has opened since.
    if (!style.exclusive && TutorialClickGate::IsAnyPopupOpen()) return {};
    return _focusedInteractionTarget;
}

void TargetPresenter::PlaceHand() {
    hand->SetActive(static_cast<bool>(PointedAt()));
    if (!PointedAt()) return;

    const Ref<RectTransform> rect = RectTransform::Of(_focusedInteractionTarget);
    const bool fromAbove = ComesFromAbove(style.hand, rect->ScreenRect());
    const Vec2 offset = FingertipOffset(style.hand, fromAbove, rect->Size()) + Vec2(style.handXOffset, 0);
    const Vec2 fingertip = rect->ScreenRect().Center() + offset * Canvas::ScreenScale();
    const float flip = IsHandMirrored(fingertip.x, style.mirrorHand) ? -1 : 1;
    message->StayClearOf(rect, fingertip, fromAbove);
    hand->SetPosition({fingertip, 0});
    hand->SetLocalScale({flip, 1, 1});
    hand->SetLocalEulerAngles({0, 0, flip * (fromAbove ? kTopDegrees : kSideDegrees)});
}

} // namespace tutorial
