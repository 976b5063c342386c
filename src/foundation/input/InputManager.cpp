#include "foundation/input/InputManager.h"

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "foundation/scene/MyScene.h"

namespace foundation {
namespace {

constexpr float kRayLength = 100;
constexpr float kShortestDrag = 0.1f;
/// How far a finger slips while it taps, in the canvas's units.
constexpr float kTapSlip = 30;

struct Events {
    Event<Vec3> clickDown, hold, clickUp, clicked;
};

RunState<Events> events;

} // namespace

REGISTER_COMPONENT(InputManager)

Event<Vec3>& InputManager::OnClickDown() {
    return events->clickDown;
}

Event<Vec3>& InputManager::OnHold() {
    return events->hold;
}

Event<Vec3>& InputManager::OnClickUp() {
    return events->clickUp;
}

Event<Vec3>& InputManager::OnClicked() {
    return events->clicked;
}

Vec3 InputManager::MousePosition() {
    return {Input::PointerPosition(), 0};
}

Vec3 InputManager::GetMouseWorldPosition() {
    const Ray ray = Camera::Main()->ScreenPointToRay(Input::PointerPosition());
    _lastHit = Physics::Raycast(ray, kRayLength, layerMask).value_or(RaycastHit{});
    return _lastHit.point;
}

Ref<SceneObject> InputManager::GetRaycastObject() const {
    return _lastHit.collider ? _lastHit.collider->Owner() : Ref<SceneObject>();
}

Vec3 InputManager::RoundedInputPosition(Vec3 worldPos) {
    return {Round(worldPos.x), 0, Round(worldPos.z)};
}

bool InputManager::IsPointerOverUIElement() {
    return IsPointerOverUIElement(PointerRouter::RaycastAll(Input::PointerPosition()));
}

bool InputManager::IsPointerOverUIElement(std::span<const Ref<SceneObject>> raycastResults) {
    const LayerMask blocking = LayerMask::Of({"UI", "Default"});
    return std::ranges::any_of(raycastResults, [&](const auto& hit) { return hit && blocking.Has(hit->GetLayer()); });
}

void InputManager::OnFrame() {
    if (Input::PointerCancelled()) isClickedDown = isDragging = false;
    if (!Input::PointerHeld() && !Input::PointerReleased()) return;
    if (MyScene::GetCurrentScene() == SceneType::Init) return;
    if (IsPointerOverUIElement()) {
        if (Input::PointerPressed()) pressHit = {};
        if (Input::PointerReleased()) isDragging = false; // the press itself stays open: card drags end on the board
        return;
    }
    if (Input::PointerPressed()) Press();
    if (Input::PointerHeld() && isClickedDown) Hold();
    if (Input::PointerReleased()) Release();
}

void InputManager::Press() {
    isClickedDown = true;
    pressPosition = Input::PointerPosition();
    firstInputPos = GetMouseWorldPosition();
    pressHit = _lastHit;
    OnClickDown()(firstInputPos);
}

void InputManager::Hold() {
    const Vec3 point = GetMouseWorldPosition();
    if (IsDragTo(point)) isDragging = true;
    OnHold()(point);
}

bool InputManager::IsDragTo(Vec3 point) const {
    const bool isPinch = Input::TouchCount() > 1;
    if (isPinch) return true;
    if (Distance(pressPosition, Input::PointerPosition()) < kTapSlip * Canvas::ScreenScale()) return false;
    return Distance(firstInputPos, point) > kShortestDrag;
}

void InputManager::Release() {
    firstInputPos = GetMouseWorldPosition();
    OnClickUp()(firstInputPos);
    if (!std::exchange(isClickedDown, false)) return;
    const Vec3 point = GetMouseWorldPosition();
    if (!isDragging) {
        _lastHit = pressHit; // the board may have glided on under the finger
        OnClicked()(point);
    }
    isDragging = false;
}

} // namespace foundation
