#include "engine/ui/controls/ScrollView.h"

#include "engine/core/Time.h"
#include "engine/scene/Registry.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/pointer/Press.h"

namespace engine {

REGISTER_COMPONENT(ScrollView)

namespace {

constexpr float kSpringSeconds = 0.1f;
constexpr float kRubberStiffness = 0.55f;
/// How quickly the measured speed follows the finger's, per second.
constexpr float kVelocityResponse = 20;
// In the canvas's units.
constexpr float kRestingSpeed = 4;
constexpr float kRestingDistance = 0.25f;
/// Nobody aims at what moves faster.
constexpr float kAimableSpeed = 200;
constexpr float kWheelStep = 160;

/// How far the content follows a finger that pulls it past its end.
float Rubber(float overshoot, float viewSize) {
    if (viewSize <= 0) return 0;
    return std::copysign((1 - 1 / (std::abs(overshoot) * kRubberStiffness / viewSize + 1)) * viewSize, overshoot);
}

} // namespace

ScrollView::Range ScrollView::RangeAlong(Axis axis) const {
    const float view = Viewport()->Size()[axis];
    const float length = content->Size()[axis] * content->LocalScale()[axis];
    const float pivot = content->Pivot()[axis];
    const float anchor = Lerp(content->AnchorMin()[axis], content->AnchorMax()[axis], pivot) * view;
    // Content that is shorter than the view rests where its pivot says.
    const float high = std::max(length, view) * pivot - anchor;
    return {high - std::max(length - view, 0.0f), high};
}

float ScrollView::Overshoot(Axis axis, float position) const {
    if (movement == ScrollMovement::Unrestricted) return 0;
    const Range range = RangeAlong(axis);
    return position - std::clamp(position, range.low, range.high);
}

float ScrollView::NormalizedAlong(Axis axis) const {
    const Range range = RangeAlong(axis);
    if (range.high - range.low < kRestingDistance) return axis == kVertical ? 1.0f : 0.0f;
    return (range.high - content->AnchoredPosition()[axis]) / (range.high - range.low);
}

void ScrollView::SetNormalizedAlong(Axis axis, float value) {
    Layout::RebuildMarked();
    const Range range = RangeAlong(axis);
    MoveTo(axis, LerpUnclamped(range.high, range.low, value));
    velocity[axis] = 0;
}

void ScrollView::SetNormalizedPosition(Vec2 value) {
    for (const Axis axis : kAxes) {
        if (Scrolls(axis)) SetNormalizedAlong(axis, value[axis]);
    }
}

Vec2 ScrollView::PositionThatCenters(Ref<RectTransform> target) const {
    Layout::RebuildMarked();
    Vec2 shift = Viewport()->GetRect().Center() - target->BoundsIn(Viewport()).Center();
    if (Viewport()->IsMirrored()) shift.x = -shift.x;
    Vec2 result = NormalizedPosition();
    for (const Axis axis : kAxes) {
        const Range range = RangeAlong(axis);
        if (range.high <= range.low) continue;
        result[axis] = InverseLerp(range.high, range.low, content->AnchoredPosition()[axis] + shift[axis]);
    }
    return result;
}

void ScrollView::MoveTo(Axis axis, float position) {
    Vec2 next = content->AnchoredPosition();
    next[axis] = position;
    content->SetAnchoredPosition(next);
}

Vec2 ScrollView::InViewport(Vec2 screenPoint) const {
    const Vec2 local = Viewport()->ScreenToLocal(screenPoint);
    return Viewport()->IsMirrored() ? Vec2(-local.x, local.y) : local;
}

void ScrollView::OnPotentialDrag(PointerEvent& event) {
    if (glm::length(velocity) > kAimableSpeed) event.eligibleForClick = false;
    StopMovement();
}

bool ScrollView::WantsDrag(const PointerEvent& event) const {
    const Vec2 travel = glm::abs(event.position - event.pressPosition);
    return Scrolls(travel.x > travel.y ? kHorizontal : kVertical);
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
    draggingPointer = event.pointerId;
    // A drag across the view, which nobody else wanted, may be a page's: it must not have moved the content first.
    dragStartPointer = InViewport(WantsDrag(event) ? Press::DragStart(event) : event.position);
    dragStartPosition = content->AnchoredPosition();
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (draggingPointer != event.pointerId) return;
    const Vec2 wanted = dragStartPosition + InViewport(event.position) - dragStartPointer;
    for (const Axis axis : kAxes) {
        if (!Scrolls(axis)) continue;
        const float overshoot = Overshoot(axis, wanted[axis]);
        const float give = movement == ScrollMovement::Elastic ? Rubber(overshoot, Viewport()->Size()[axis]) : 0;
        MoveTo(axis, wanted[axis] - overshoot + give);
    }
}

void ScrollView::OnEndDrag(PointerEvent& event) {
    if (draggingPointer == event.pointerId) draggingPointer.reset();
}

void ScrollView::OnWheel(float notches) {
    if (!vertical && !horizontal) return;
    const Axis axis = vertical ? kVertical : kHorizontal;
    const float wanted = content->AnchoredPosition()[axis] + (vertical ? -notches : notches) * kWheelStep;
    MoveTo(axis, wanted - Overshoot(axis, wanted));
    StopMovement();
}

void ScrollView::Coast(Axis axis, float seconds) {
    float position = content->AnchoredPosition()[axis];
    const float overshoot = Overshoot(axis, position);
    if (overshoot == 0 && velocity[axis] == 0) return;

    if (movement == ScrollMovement::Elastic && std::abs(overshoot) > kRestingDistance) {
        return MoveTo(axis, SmoothDamp(position, position - overshoot, velocity[axis], kSpringSeconds, seconds));
    }
    velocity[axis] *= std::pow(decelerationRate, seconds);
    if (!inertia || overshoot != 0 || std::abs(velocity[axis]) < kRestingSpeed) velocity[axis] = 0;
    position += velocity[axis] * seconds - overshoot;
    if (movement == ScrollMovement::Clamped && Overshoot(axis, position) != 0) {
        position -= Overshoot(axis, position);
        velocity[axis] = 0;
    }
    MoveTo(axis, position);
}

void ScrollView::OnLateFrame() {
    const float seconds = Time::RealDelta();
    if (!content || seconds <= 0) return;
    Layout::RebuildMarked();
    if (IsDragging()) {
        velocity = Lerp(velocity, (content->AnchoredPosition() - lastPosition) / seconds, seconds * kVelocityResponse);
    } else {
        for (const Axis axis : kAxes) {
            if (Scrolls(axis)) Coast(axis, seconds);
        }
    }

    const Vec2 slack = content->Size() - Viewport()->Size();
    if (content->AnchoredPosition() == lastPosition && slack == lastSlack) return;
    lastPosition = content->AnchoredPosition();
    lastSlack = slack;
    onValueChanged(NormalizedPosition());
}

void ScrollView::OnDisabled() {
    draggingPointer.reset();
    StopMovement();
}

} // namespace engine
