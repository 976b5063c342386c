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
/// Whoever taps on impatiently strays less.
constexpr float kBurstReach = 120;

struct Click {
    Ref<SceneObject> target;
    Vec2 position{0};
    double time = 0;
    /// When a finger was last there, whatever it touched.
    double lastTouch = 0;

    bool IsNear(Vec2 point, float reach) const { return Distance(point, position) < reach * Canvas::ScreenScale(); }
    bool IsRecent() const { return Time::Now(Clock::Seen) - lastTouch < kBurstSeconds; }
    /// Near it, or anywhere on the same control, as two thumbs may take turns.
    bool TapsGoOn(Ref<SceneObject> touched, Vec2 point) const {
        return IsRecent() && (touched == target || IsNear(point, kBurstReach));
    }
    bool IsDoubleTap(Vec2 point) const {
        return Time::Now(Clock::Seen) - time < kDoubleTapSeconds && IsNear(point, kDoubleTapReach);
    }
};

/// One for each place.
RunState<std::vector<Click>> lastClicks;

void NoteTouch(Ref<SceneObject> touched, Vec2 position) {
    for (Click& click : *lastClicks) {
        if (click.TapsGoOn(touched, position)) click.lastTouch = Time::Now(Clock::Seen);
    }
}

void NoteClick(Ref<SceneObject> target, Vec2 position) {
    std::erase_if(*lastClicks,
                  [&](const Click& click) { return !click.IsRecent() || click.IsNear(position, kBurstReach); });
    lastClicks->push_back({target, position, Time::Now(Clock::Seen), Time::Now(Clock::Seen)});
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
    event.eligibleForClick = true;
    for (const Click& click : *lastClicks) {
        if (!click.TapsGoOn(clickTarget, event.position)) continue;
        event.tapsGoOnSince = std::max(event.tapsGoOnSince.value_or(0), click.time);
        if (click.target == clickTarget) continue;
        // A small button on this one, such as a card's "i", is a part of it.
        if (!click.target || !click.target->IsInside(clickTarget)) event.isLeftOver = true;
        // The second tap of a double tap was meant for what the first one hit, not for what has come up there since.
        if (click.IsDoubleTap(event.position)) event.eligibleForClick = false;
    }
    NoteTouch(clickTarget, event.position);

    PointerRouter::SetSelected(event.pressTarget);
    Hover(hit);
    for (const Ref<SceneObject>& object : SelfAndParents(event.dragTarget)) {
        PointerRouter::Send(object, &IDragHandler::OnPotentialDrag, event);
    }
    PointerRouter::Send(event.pressTarget, &IPointerDownHandler::OnPointerDown, event);
    // Nothing that a drag makes of the press may bring back a click that was refused.
    if (!event.eligibleForClick) clickTarget = nullptr;
}

void Press::Move(Vec2 position) {
    event.delta = position - event.position;
    event.position = position;
    if (over) return;
    if (!event.dragging) NoteTouch(clickTarget, position); // However long it stays, the pause is what follows.
    if (event.delta == Vec2(0)) return;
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
        if (clickTarget) NoteClick(clickTarget, event.position);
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
