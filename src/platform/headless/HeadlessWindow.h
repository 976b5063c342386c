#pragma once

#include "platform/Window.h"

#include <memory>

namespace platform {

class OffscreenContext;
struct Platform;

/// A window that nobody sees. Its input is whatever is injected.
class HeadlessWindow : public Window {
public:
    HeadlessWindow(PixelSize size, bool graphics);
    ~HeadlessWindow() override;

    /// The window of a headless platform.
    static HeadlessWindow& Of(const Platform& platform);

    /// Queues an event for the next `PollEvents`.
    void Inject(InputEvent event);
    void Resize(PixelSize newSize);
    void SetSafeArea(SafeInsets newInsets) { insets = newInsets; }
    bool IsTextInputOn() const { return textInput; }
    bool IsVerticalSyncOn() const { return verticalSync; }

    PixelSize Size() const override { return size; }
    SafeInsets SafeArea() const override { return insets; }
    float DotsPerInch() const override;
    bool HasGraphics() const override { return context != nullptr; }
    /// Leaves the frame in place, to be read back.
    void Swap() override {}
    void SetVerticalSync(bool on) override { verticalSync = on; }
    std::vector<InputEvent> PollEvents() override;
    void SetTextInput(bool on) override { textInput = on; }

private:
    PixelSize size;
    SafeInsets insets;
    bool textInput = false;
    bool verticalSync = true;
    std::vector<InputEvent> queued;
    std::unique_ptr<OffscreenContext> context;
};

} // namespace platform
