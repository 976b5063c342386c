#pragma once

#include "engine/scene/Component.h"
#include "tutorial/focus/CanvasLift.h"
#include "tutorial/menu/FocusStyle.h"

namespace engine {
class Button;
}

namespace tutorial {

class DarkBackground;
class GuideMessage;
class TapPulse;

/// Points out one button of the menu: the hand, a line of text, and the dimmer with the button lifted above it.
class TargetPresenter : public Component {
public:
    void Show(Ref<Button> button, const FocusStyle& newStyle, bool pulses);
    void Hide();
    /// Empty unless the hand can be seen.
    Ref<Button> PointedAt() const;

    void OnLateFrame() override { PlaceHand(); }

private:
    void PlaceHand();

    Ref<DarkBackground> darkBackground;
    /// The fingertip is at its position.
    Ref<RectTransform> hand;
    Ref<GuideMessage> message;
    Ref<TapPulse> tapPulse;
    FIELDS(darkBackground, hand, message, tapPulse)

    Ref<Button> _focusedInteractionTarget;
    FocusStyle style;
    CanvasLift lift;
};

} // namespace tutorial
