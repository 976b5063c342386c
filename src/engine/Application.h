#pragma once

#include "engine/core/Event.h"

namespace platform {
struct Platform;
}

namespace engine {

/// What the device offers. Include "platform/Platform.h" and the service's own header to use it.
platform::Platform& Device();

/// The life of the running program. Components also get these as `OnApp...` hooks.
class Application {
public:
    static Event<bool>& OnFocus();
    static Event<bool>& OnPause();
    static Event<>& OnQuit();

    /// Losing the focus is the phone's pause: this raises both.
    static void SetFocused(bool hasFocus);
    static bool HasFocus();
    /// Ends the game after this frame.
    static void Quit();
    static bool IsQuitting();
    static void SetTargetFrameRate(int framesPerSecond);
    static int TargetFrameRate();
    /// Whether the game may run at fewer frames while nobody touches it.
    static void SetMayRest(bool value);
    static bool MayRest();
};

} // namespace engine
