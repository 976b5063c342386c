#include "battle/ground/placing/AutoMoveBend.h"

#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/world/WorldRenderer.h"

namespace battle {

REGISTER_COMPONENT(AutoMoveBend)

void AutoMoveBend::OnCreated() {
    if (!movementTarget) movementTarget = GetTransform()->Parent();
    if (movementTarget) lastPosition = movementTarget->Position();
    rend = GetComponentInChildren<WorldRenderer>(true);
    SetAlpha(pointerUpAlpha);
}

void AutoMoveBend::OnDisabled() {
    if (isSelected) OnPointerUp();
}

bool AutoMoveBend::IsSelected() {
    // The board's input may ask before this component's own step.
    FollowFinger();
    return isSelected;
}

void AutoMoveBend::FollowFinger() {
    if (isSelected && !Input::PointerHeld() && !Input::PointerPressed()) OnPointerUp();
    if (!isSelected && Input::PointerPressed() && IsUnder(Input::PointerPosition())) OnPointerDown();
}

bool AutoMoveBend::IsUnder(Vec2 screenPoint) const {
    const Ref<Camera> camera = Camera::Main();
    const Ref<Collider> collider = GetComponent<Collider>();
    if (!camera || !collider || !collider->IsActiveAndEnabled()) return false;
    return collider->WorldShape().Raycast(camera->ScreenPointToRay(screenPoint), Physics::kFar).has_value();
}

void AutoMoveBend::OnPointerDown() {
    Log::Info("[Indicator] ClickDown");
    SetAlpha(pointerDownAlpha);
    isSelected = true;
}

void AutoMoveBend::OnPointerUp() {
    Log::Info("[Indicator] ClickUp");
    SetAlpha(pointerUpAlpha);
    isSelected = false;
}

void AutoMoveBend::SetAlpha(float alpha) {
    if (!rend) return Log::Info("[Indicator] rend is null");
    rend->color.a = alpha;
}

Vec2 AutoMoveBend::WantedBend(Vec3 movement) const {
    if (Length(movement) <= moveThreshold) return Vec2(0);
    if (compensateObjectRotation) movement = GetTransform()->InverseTransformDirection(movement);
    const Vec3 direction = Normalized(movement);
    const Vec2 bend = -Vec2(direction.x, direction.z) * bendStrength;
    return glm::length(bend) > maxBend ? Normalized(bend) * maxBend : bend;
}

void AutoMoveBend::OnFrame() {
    FollowFinger();
    if (!movementTarget || !rend) return;
    const Vec3 position = movementTarget->Position();
    const Vec2 wanted = WantedBend(position - std::exchange(lastPosition, position));
    currentBend = Lerp(currentBend, wanted, Time::Delta(useUnscaledTime ? Clock::Real : Clock::Game) * returnSpeed);
    rend->GetTransform()->SetLocalPosition({currentBend.x, 0, currentBend.y});
}

} // namespace battle
