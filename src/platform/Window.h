#pragma once

#include "platform/InputEvent.h"

#include <vector>

namespace platform {

struct PixelSize {
    int width = 0;
    int height = 0;
    bool operator==(const PixelSize&) const = default;
};

/// Pixels at each edge of the screen that a notch or a system bar may cover.
struct SafeInsets {
    int left = 0;
    int top = 0;
    int right = 0;
    int bottom = 0;
};

/// The screen that the game draws on and is touched through.
class Window {
public:
    virtual ~Window() = default;

    virtual PixelSize Size() const = 0;
    virtual SafeInsets SafeArea() const = 0;
    virtual float DotsPerInch() const = 0;

    /// Whether an OpenGL ES 3 context is current on the main thread; its framebuffer 0 has depth and stencil.
    virtual bool HasGraphics() const = 0;
    virtual void Swap() = 0;
    /// Whether `Swap` waits for the display's refresh, as it does at first.
    virtual void SetVerticalSync(bool on) = 0;

    /// Everything that happened since the last call, oldest first.
    virtual std::vector<InputEvent> PollEvents() = 0;
    /// Text events come only while this is on. On a phone it shows the keyboard.
    virtual void SetTextInput(bool on) = 0;
    /// While off, or while the window is not in front, the screen sleeps by the system's own setting.
    virtual void SetKeepAwake(bool /*on*/) {}
};

} // namespace platform
