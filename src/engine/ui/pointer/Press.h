#pragma once

#include "engine/ui/pointer/PointerEvent.h"

#include <vector>

namespace engine {

/// The second tap of a double tap follows within this time. Longer, it would take in the taps that close several
/// windows one after another.
inline constexpr double kDoubleTapSeconds = 0.25;
/// Whoever taps on impatiently makes shorter pauses.
inline constexpr double kBurstSeconds = 0.9;

/// Follows one finger over the interface and sends its events. Any handler may cancel it, or destroy its targets.
class Press {
public:
    Press(int fingerId, Vec2 position);

    /// Where the finger had moved far enough to drag. In a quick flick it may be far from there when the drag begins.
    static Vec2 DragStart(const PointerEvent& event);

    int FingerId() const { return event.pointerId; }
    bool IsOver() const { return over; }

    void Begin();
    void Move(Vec2 position);
    void Release();
    void Cancel();

private:
    void Hover(Ref<SceneObject> object);
    void BeginDrag();
    void End();

    PointerEvent event;
    Ref<SceneObject> clickTarget;
    /// The hovered object and its parents.
    std::vector<Ref<SceneObject>> entered;
    bool over = false;
};

} // namespace engine
