#pragma once

#include "engine/core/Math.h"
#include "platform/InputEvent.h"

#include <span>
#include <vector>

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

/// One finger in one frame. Positions are screen pixels from the bottom left.
struct Touch {
    int fingerId = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position{0};
    Vec2 deltaPosition{0};
    /// Whether it came down in the frame before.
    bool isNew = false;

    bool IsLifted() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

/// The fingers, the wheel and the keys as they are in this frame. The mouse is a finger. A finger has one phase in a
/// frame, so a tap that is quicker than a frame begins in one and ends in the next, and a flick moves in between.
class Input {
public:
    /// In the order in which they came down.
    static std::span<const Touch> Touches();
    static int TouchCount() { return static_cast<int>(Touches().size()); }

    /// The first finger, for code that follows only one: whether it came down in this frame, is down, was lifted in
    /// this frame, and where it is or was last.
    static bool PointerPressed();
    static bool PointerHeld();
    static bool PointerReleased();
    /// The system has taken it away, as for a call: neither a release nor a tap.
    static bool PointerCancelled();
    static Vec2 PointerPosition();

    /// The same place, but it also follows a mouse whose button is up.
    static Vec2 HoverPosition();
    static bool RightClicked();
    /// In lower case.
    static bool IsLetterHeld(char letter);

    /// Notches turned in this frame; away from the player is positive.
    static float Wheel();
    static bool BackPressed();
    /// This frame's keys and typed text, in order.
    static std::span<const platform::InputEvent> Typing();

    /// Starts a frame with what the window reported; called by the engine.
    static void BeginFrame(std::span<const platform::InputEvent> events);
};

} // namespace engine
