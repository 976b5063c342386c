#include "engine/ui/pointer/PointerRouter.h"

#include "engine/core/RunState.h"
#include "engine/input/Input.h"
#include "engine/ui/pointer/HitTest.h"
#include "engine/ui/pointer/Press.h"

#include <algorithm>

namespace engine {
namespace {

struct PointerState {
    std::vector<std::shared_ptr<Press>> presses;
    Ref<SceneObject> selected;
    bool enabled = true;
};

RunState<PointerState> state;

void Deliver(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) {
        if (!state->enabled) return;
        state->presses.push_back(std::make_shared<Press>(touch.fingerId, touch.position));
        return state->presses.back()->Begin();
    }
    const auto found = std::ranges::find(state->presses, touch.fingerId, &Press::FingerId);
    if (found == state->presses.end()) return;
    Press& press = **found;
    if (touch.phase == TouchPhase::Canceled) return press.Cancel();
    press.Move(touch.position);
    if (touch.phase == TouchPhase::Ended) press.Release();
}

} // namespace

std::vector<Ref<SceneObject>> PointerRouter::RaycastAll(Vec2 screenPoint) {
    return HitTest(screenPoint);
}

Ref<SceneObject> PointerRouter::Raycast(Vec2 screenPoint) {
    const std::vector<Ref<SceneObject>> hits = HitTest(screenPoint, 1);
    return hits.empty() ? Ref<SceneObject>() : hits.front();
}

void PointerRouter::CancelPresses() {
    for (const std::shared_ptr<Press>& press : state->presses)
        press->Cancel();
}

void PointerRouter::SetEnabled(bool enabled) {
    state->enabled = enabled;
    if (!enabled) CancelPresses();
}

bool PointerRouter::IsEnabled() {
    return state->enabled;
}

Ref<SceneObject> PointerRouter::Selected() {
    return state->selected;
}

void PointerRouter::SetSelected(Ref<SceneObject> object) {
    state->selected = object;
}

void PointerRouter::Update() {
    std::erase_if(state->presses, [](const std::shared_ptr<Press>& press) { return press->IsOver(); });
    for (const Touch& touch : Input::Touches())
        Deliver(touch);
    if (state->enabled && Input::Wheel() != 0) {
        Send(FindHandler<IWheelHandler>(Raycast(Input::PointerPosition())), &IWheelHandler::OnWheel, Input::Wheel());
    }
}

} // namespace engine
