#include "engine/ui/controls/Selectable.h"

#include "engine/core/Time.h"
#include "engine/scene/Registry.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {

REGISTER_COMPONENT(Selectable)

namespace {
constexpr float kPressSeconds = 0.08f;
}

bool Selectable::IsInteractable() const {
    return interactable && !IsResting() && CanvasGroup::EffectOn(Owner()).interactable;
}

void Selectable::Rest(double seconds) {
    restsUntil = Time::Now(Clock::Seen) + seconds;
    coolSeconds = 0;
}

void Selectable::CoolDown(double seconds) {
    Rest(seconds);
    coolSeconds = seconds;
}

bool Selectable::IsResting() const {
    return Time::Now(Clock::Seen) < restsUntil;
}

float Selectable::DrawnScale() const {
    const float progress = float(Time::RealNow() - changeTime) / kPressSeconds;
    return SmoothStep(scaleAtChange, pressed ? pressedScale : 1.0f, progress);
}

void Selectable::SetPressed(bool value) {
    scaleAtChange = DrawnScale();
    changeTime = Time::RealNow();
    pressed = value;
}

void Selectable::OnPointerDown(PointerEvent& event) {
    if (IsResting()) event.eligibleForClick = false;
    if (IsCooling()) CoolDown(coolSeconds);
    if (event.eligibleForClick && IsInteractable()) SetPressed(true);
}

void Selectable::OnPointerUp(PointerEvent&) {
    SetPressed(false);
    if (IsCooling()) CoolDown(coolSeconds);
}

} // namespace engine
