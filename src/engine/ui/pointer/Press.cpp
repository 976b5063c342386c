#include "engine/ui/pointer/Press.h"

#include "engine/core/RunState.h"
#include "engine/core/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pointer/PointerRouter.h"

#include <algorithm>

namespace engine {
namespace {

/// In the canvas's units.
constexpr float kDragThreshold = 20;
constexpr float kDoubleTapReach = 80;
/// The longest time between the taps of somebody who taps on impatiently.
constexpr double kBurstSeconds = 0.5;

struct Click {
    Ref<SceneObject> target;
    Vec2 position{0};
    double time = -kDoubleTapSeconds;
    /// Of the last tap that went on there, whatever it hit.
    double lastTap = -kBurstSeconds;
};

RunState<Click> lastClick;

/// Whether quick taps have gone on in one place since the last click, up to this one.
bool TapsGoOn(Vec2 position) {
    return Time::RealNow() - lastClick->lastTap < kBurstSeconds &&
           Distance(position, lastClick->position) < kDoubleTapReach * Canvas::ScreenScale();
}

std::vector<Ref<SceneObject>> SelfAndParents(Ref<SceneObject> object) {
    std::vector<Ref<SceneObject>> chain;
    for (; object; object = object->Parent())
        chain.push_back(object);
    return chain;
}

Ref<SceneObject> ChooseDragTarget(const PointerEvent& event) {
    for (const Ref<SceneObject>& object : SelfAndParents(event.dragTarget)) {
        for (const Ref<IDragHandler>& handler : PointerRouter::HandlersOn<IDragHandler>(object)) {
            bool wanted = false;
            RunGuarded(object, [&] { wanted = handler->WantsDrag(event); });
            if (wanted) return object;
        }
    }
    return event.dragTarget;
}

} // namespace

Vec2 Press::DragStart(const PointerEvent& event) {
    const Vec2 travel = event.position - event.pressPosition;
    const float share = kDragThreshold * Canvas::ScreenScale() / std::max(glm::length(travel), 1.0f);
    return event.pressPosition + travel * std::min(share, 1.0f);
}

Press::Press(int fingerId, Vec2 position) {
    event.pointerId = fingerId;
    event.position = event.pressPosition = position;
}

void Press::Begin() {
    const Ref<SceneObject> hit = PointerRouter::Raycast(event.position);
    event.pressedObject = hit;
    clickTarget = PointerRouter::FindHandler<IPointerClickHandler>(hit);
    event.pressTarget = PointerRouter::FindHandler<IPointerDownHandler>(hit);
    if (!event.pressTarget) event.pressTarget = clickTarget;
    event.dragTarget = PointerRouter::FindHandler<IDragHandler>(hit);
    const bool tapsGoOn = TapsGoOn(event.position);
    if (tapsGoOn) lastClick->lastTap = Time::RealNow();
    event.isLeftOver = tapsGoOn && clickTarget != lastClick->target;
    // The second tap of a double tap was meant for what the first one hit, and not for what has come up there since.
    event.eligibleForClick = !event.isLeftOver || Time::RealNow() - lastClick->time >= kDoubleTapSeconds;

    PointerRouter::SetSelected(event.pressTarget);
    Hover(hit);
    PointerRouter::Send(event.pressTarget, &IPointerDownHandler::OnPointerDown, event);
    // Nothing that a drag makes of the press may bring back a click that was refused.
    if (!event.eligibleForClick) clickTarget = nullptr;
    for (const Ref<SceneObject>& object : SelfAndParents(event.dragTarget)) {
        PointerRouter::Send(object, &IDragHandler::OnPotentialDrag, event);
    }
}

void Press::Move(Vec2 position) {
    event.delta = position - event.position;
    event.position = position;
    if (over || event.delta == Vec2(0)) return;
    Hover(PointerRouter::Raycast(position));
    const bool movedFarEnough = Distance(position, event.pressPosition) >= kDragThreshold * Canvas::ScreenScale();
    if (event.dragTarget && !event.dragging && movedFarEnough) BeginDrag();
    if (event.dragging) PointerRouter::Send(event.dragTarget, &IDragHandler::OnDrag, event);
}

void Press::BeginDrag() {
    event.dragTarget = ChooseDragTarget(event);
    event.dragging = true;
    if (event.dragTarget != clickTarget) event.eligibleForClick = false;
    if (event.dragTarget != event.pressTarget) {
        PointerRouter::Send(std::exchange(event.pressTarget, {}), &IPointerUpHandler::OnPointerUp, event);
    }
    PointerRouter::Send(event.dragTarget, &IDragHandler::OnBeginDrag, event);
}

void Press::Release() {
    if (over) return;
    const Ref<SceneObject> under =
        PointerRouter::FindHandler<IPointerClickHandler>(PointerRouter::Raycast(event.position));
    if (under != clickTarget) event.eligibleForClick = false;
    End();
}

void Press::Cancel() {
    event.eligibleForClick = false;
    if (!over) End();
}

void Press::End() {
    over = true;
    PointerRouter::Send(std::exchange(event.pressTarget, {}), &IPointerUpHandler::OnPointerUp, event);
    if (event.eligibleForClick) {
        if (clickTarget) *lastClick = {clickTarget, event.position, Time::RealNow(), Time::RealNow()};
        PointerRouter::Send(clickTarget, &IPointerClickHandler::OnPointerClick, event);
    }
    if (event.dragging) PointerRouter::Send(event.dragTarget, &IDragHandler::OnEndDrag, event);
    event.dragTarget = nullptr;
    Hover(nullptr);
}

void Press::Hover(Ref<SceneObject> object) {
    event.hoveredObject = object;
    const std::vector<Ref<SceneObject>> now = SelfAndParents(object);
    const std::vector<Ref<SceneObject>> before = std::exchange(entered, now);
    for (const Ref<SceneObject>& left : before) {
        if (std::ranges::find(now, left) == now.end())
            PointerRouter::Send(left, &IPointerExitHandler::OnPointerExit, event);
    }
    for (const Ref<SceneObject>& reached : now) {
        if (std::ranges::find(before, reached) != before.end()) continue;
        PointerRouter::Send(reached, &IPointerEnterHandler::OnPointerEnter, event);
    }
}

} // namespace engine
