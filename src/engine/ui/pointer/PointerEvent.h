#pragma once

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

#include <optional>

namespace engine {

class SceneObject;

/// One finger's press, from down to up. Positions are screen pixels from the bottom left. A handler may change whom
/// the rest of the press goes to, and whether it can still become a click.
struct PointerEvent {
    int pointerId = 0;
    Vec2 position{0};
    /// The movement in this frame.
    Vec2 delta{0};
    Vec2 pressPosition{0};
    /// The topmost objects under the finger when it came down, and now.
    Ref<SceneObject> pressedObject;
    Ref<SceneObject> hoveredObject;
    /// Who gets the up, and who gets the drag.
    Ref<SceneObject> pressTarget;
    Ref<SceneObject> dragTarget;
    bool dragging = false;
    bool eligibleForClick = false;
    /// When the click was that it quickly follows, as when an impatient player taps on; and whether that click was on
    /// something else.
    std::optional<double> tapsGoOnSince;
    bool isLeftOver = false;
};

// A component takes part by implementing these. An event goes to the nearest object, from the one that was hit
// upwards, that has an enabled handler for it, and there to all such handlers.

class IPointerDownHandler {
public:
    virtual ~IPointerDownHandler() = default;
    virtual void OnPointerDown(PointerEvent& event) = 0;
};

/// Goes to the object that took the down: when the finger lifts, wherever that is, or when the press is taken away.
class IPointerUpHandler {
public:
    virtual ~IPointerUpHandler() = default;
    virtual void OnPointerUp(PointerEvent& event) = 0;
};

class IPointerClickHandler {
public:
    virtual ~IPointerClickHandler() = default;
    virtual void OnPointerClick(PointerEvent& event) = 0;
};

/// Enter and exit go to the object under a finger that is down, and to all its parents.
class IPointerEnterHandler {
public:
    virtual ~IPointerEnterHandler() = default;
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};

class IPointerExitHandler {
public:
    virtual ~IPointerExitHandler() = default;
    virtual void OnPointerExit(PointerEvent& event) = 0;
};

class IDragHandler {
public:
    virtual ~IDragHandler() = default;
    /// The finger comes down and may start a drag; before `OnPointerDown`.
    virtual void OnPotentialDrag(PointerEvent&) {}
    /// Asked once the finger has moved far enough. A drag that is declined is offered to the handlers further up, and
    /// comes back if none of them wants it.
    virtual bool WantsDrag(const PointerEvent&) const { return true; }
    virtual void OnBeginDrag(PointerEvent&) {}
    virtual void OnDrag(PointerEvent& event) = 0;
    virtual void OnEndDrag(PointerEvent&) {}
};

class IWheelHandler {
public:
    virtual ~IWheelHandler() = default;
    virtual void OnWheel(float notches) = 0;
};

/// Decides, point by point, whether its object and that object's children can be hit.
class IRaycastFilter {
public:
    virtual ~IRaycastFilter() = default;
    virtual bool IsRaycastLocationValid(Vec2 screenPoint) const = 0;
};

} // namespace engine
