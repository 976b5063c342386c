#pragma once

#include "platform/Window.h"

#include <memory>
#include <optional>

struct SDL_Window;
union SDL_Event;

namespace platform {

/// A resizable SDL window with an OpenGL ES 3 context. The left mouse button is a finger, and Escape the back key.
class SdlWindow : public Window {
public:
    /// An empty size picks a portrait one that fits the display. Throws StartupError.
    SdlWindow(const std::string& title, PixelSize size);
    ~SdlWindow() override;

    PixelSize Size() const override;
    SafeInsets SafeArea() const override { return {}; }
    float DotsPerInch() const override;
    bool HasGraphics() const override { return true; }
    void Swap() override;
    void SetVerticalSync(bool on) override;
    std::vector<InputEvent> PollEvents() override;
    void SetTextInput(bool on) override;
    void SetKeepAwake(bool on) override;

private:
    std::optional<InputEvent> Translate(const SDL_Event& event);
    InputEvent AtMouse(InputType type, int x, int y) const;
    std::optional<InputEvent> FromTouch(InputType type, const SDL_Event& event);
    void Close();

    SDL_Window* window = nullptr;
    void* context = nullptr;
    bool keepsAwake = false;
    /// The system's ids of the fingers that are down; a finger's number is its index plus one.
    std::vector<std::optional<std::int64_t>> touches;
};

} // namespace platform
