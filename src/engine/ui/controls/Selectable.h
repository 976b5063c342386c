#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// A control that can be pressed anywhere in its rectangle. It is drawn smaller while pressed, and grey while it is
/// not interactable; neither touches its transform or its colours.
class Selectable : public UiComponent, public IPointerDownHandler, public IPointerUpHandler {
public:
    /// Its own switch.
    bool Interactable() const { return interactable; }
    void SetInteractable(bool value) { interactable = value; }
    /// Whether it answers a touch now: its own switch and those of the groups above it.
    bool IsInteractable() const;
    bool IsPressed() const { return pressed; }
    /// Takes no touch for so long, and looks as ever.
    void Rest(double seconds);
    /// Is grey, and takes none, until it has been left alone for so long.
    void CoolDown(double seconds);

    /// False for a backdrop or the like, which takes touches without looking like a control.
    bool ShowsPress() const { return pressedScale != 1; }
    float DrawnScale() const;
    bool IsDrawnGrey() const { return IsCooling() || (greyWhenDisabled && !interactable); }
    /// How far beyond its rectangle a touch still counts.
    float TouchPadding() const { return touchPadding; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDisabled() override { pressed = false; }

protected:
    bool IsResting() const;

private:
    void SetPressed(bool value);
    bool IsCooling() const { return coolSeconds > 0 && IsResting(); }

    bool interactable = true;
    float pressedScale = 1;
    bool greyWhenDisabled = true;
    float touchPadding = 0;
    FIELDS(interactable, pressedScale, greyWhenDisabled, touchPadding)

    bool pressed = false;
    float scaleAtChange = 1;
    double changeTime = 0;
    double restsUntil = 0;
    double coolSeconds = 0;
};

} // namespace engine
