#include "platform/desktop/SdlWindow.h"

#include "platform/StartupError.h"

#include <SDL2/SDL.h>
#include <algorithm>

namespace platform {
namespace {

constexpr PixelSize kSmallest = {270, 480};
constexpr int kUsualHeight = 960;
constexpr float kUsualDotsPerInch = 96;

PixelSize FittingPortrait() {
    int height = kUsualHeight;
    if (SDL_Rect bounds; SDL_GetDisplayUsableBounds(0, &bounds) == 0) {
        height = std::max(kSmallest.height, bounds.h * 9 / 10);
    }
    return {height * 9 / 16, height};
}

/// With no display, SDL falls back on a driver that shows nothing; a player would wait for a window for ever.
bool FellBackToNoDisplay() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return (driver == "offscreen" || driver == "dummy") && !SDL_getenv("SDL_VIDEODRIVER");
}

void AskForGles3() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const auto channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE, SDL_GL_STENCIL_SIZE}) {
        SDL_GL_SetAttribute(channel, 8);
    }
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
}

Key KeyOf(SDL_Keycode code) {
    switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
        return Key::Back;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        return Key::Enter;
    case SDLK_BACKSPACE:
        return Key::Backspace;
    case SDLK_DELETE:
        return Key::Delete;
    case SDLK_LEFT:
        return Key::Left;
    case SDLK_RIGHT:
        return Key::Right;
    case SDLK_HOME:
        return Key::Home;
    case SDLK_END:
        return Key::End;
    default:
        return Key::None;
    }
}

std::string ReadClipboard() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

std::optional<InputEvent> FromLetter(InputType type, const SDL_KeyboardEvent& event) {
    const SDL_Keycode code = event.keysym.sym;
    const bool isLetter = code == SDLK_SPACE || (code >= SDLK_a && code <= SDLK_z);
    if (!isLetter || event.repeat) return std::nullopt;
    return InputEvent{.type = type, .text = std::string(1, static_cast<char>(code))};
}

std::optional<InputEvent> FromKey(const SDL_KeyboardEvent& event) {
    const bool paste = event.keysym.sym == SDLK_v && (event.keysym.mod & KMOD_CTRL);
    if (paste && SDL_IsTextInputActive()) return InputEvent{.type = InputType::Text, .text = ReadClipboard()};
    const Key key = KeyOf(event.keysym.sym);
    if (key == Key::None) return FromLetter(InputType::LetterDown, event);
    if (key == Key::Back && event.repeat) return std::nullopt;
    return InputEvent{.type = InputType::Key, .key = key};
}

std::optional<InputEvent> FromWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        return InputEvent{.type = InputType::FocusGained};
    case SDL_WINDOWEVENT_FOCUS_LOST:
        return InputEvent{.type = InputType::FocusLost};
    case SDL_WINDOWEVENT_SIZE_CHANGED:
    case SDL_WINDOWEVENT_EXPOSED:
        return InputEvent{.type = InputType::Resized};
    default:
        return std::nullopt;
    }
}

} // namespace

SdlWindow::SdlWindow(const std::string& title, PixelSize size) {
    // SDL would keep the screen awake from the start; `PollEvents` says when it may.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    // Desktops list by this name who keeps it awake.
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    // Where there is no driver, GLX would end the program with a message of its own.
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || FellBackToNoDisplay()) {
        Close();
        throw StartupError("There is no display to open the game on.");
    }
    if (size.width <= 0 || size.height <= 0) size = FittingPortrait();
    AskForGles3();
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.width, size.height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window) context = SDL_GL_CreateContext(window);
    if (!context) {
        const std::string reason = SDL_GetError();
        Close();
        throw StartupError("The game needs OpenGL ES 3, which this display does not offer: " + reason);
    }
    SDL_SetWindowMinimumSize(window, kSmallest.width, kSmallest.height);
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();
}

SdlWindow::~SdlWindow() {
    Close();
}

void SdlWindow::Close() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

PixelSize SdlWindow::Size() const {
    PixelSize size;
    SDL_GL_GetDrawableSize(window, &size.width, &size.height);
    return size;
}

float SdlWindow::DotsPerInch() const {
    float dots = 0;
    SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &dots, nullptr, nullptr);
    return dots > 0 ? dots : kUsualDotsPerInch;
}

void SdlWindow::Swap() {
    SDL_GL_SwapWindow(window);
}

void SdlWindow::SetVerticalSync(bool on) {
    SDL_GL_SetSwapInterval(on ? 1 : 0);
}

void SdlWindow::SetKeepAwake(bool on) {
    keepsAwake = on;
}

void SdlWindow::SetTextInput(bool on) {
    on ? SDL_StartTextInput() : SDL_StopTextInput();
}

std::vector<InputEvent> SdlWindow::PollEvents() {
    std::vector<InputEvent> events;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (auto translated = Translate(event)) events.push_back(std::move(*translated));
    }
    const bool isInFront = SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS;
    const bool holdsScreen = keepsAwake && isInFront;
    holdsScreen ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    return events;
}

std::optional<InputEvent> SdlWindow::Translate(const SDL_Event& event) {
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_RIGHT && event.button.state == SDL_PRESSED)
            return AtMouse(InputType::RightClick, event.button.x, event.button.y);
        if (event.button.button != SDL_BUTTON_LEFT) return std::nullopt;
        return AtMouse(event.button.state == SDL_PRESSED ? InputType::FingerDown : InputType::FingerUp, event.button.x,
                       event.button.y);
    case SDL_MOUSEMOTION:
        return AtMouse(event.motion.state & SDL_BUTTON_LMASK ? InputType::FingerMove : InputType::Hover, event.motion.x,
                       event.motion.y);
    case SDL_MOUSEWHEEL: {
        InputEvent wheel = AtMouse(InputType::Wheel, event.wheel.mouseX, event.wheel.mouseY);
        wheel.wheel = event.wheel.preciseY;
        return wheel;
    }
    case SDL_FINGERDOWN:
        return FromTouch(InputType::FingerDown, event);
    case SDL_FINGERMOTION:
        return FromTouch(InputType::FingerMove, event);
    case SDL_FINGERUP:
        return FromTouch(InputType::FingerUp, event);
    case SDL_KEYDOWN:
        return FromKey(event.key);
    case SDL_KEYUP:
        return FromLetter(InputType::LetterUp, event.key);
    case SDL_TEXTINPUT:
        return InputEvent{.type = InputType::Text, .text = event.text.text};
    case SDL_WINDOWEVENT:
        return FromWindow(event.window);
    case SDL_QUIT:
        return InputEvent{.type = InputType::Close};
    default:
        return std::nullopt;
    }
}

InputEvent SdlWindow::AtMouse(InputType type, int x, int y) const {
    // On a dense display the mouse counts in larger units than pixels.
    int width = 0;
    SDL_GetWindowSize(window, &width, nullptr);
    const float scale = static_cast<float>(Size().width) / static_cast<float>(std::max(1, width));
    return {.type = type, .x = static_cast<float>(x) * scale, .y = static_cast<float>(y) * scale};
}

std::optional<InputEvent> SdlWindow::FromTouch(InputType type, const SDL_Event& event) {
    const SDL_TouchFingerEvent& touch = event.tfinger;
    if (SDL_GetTouchDeviceType(touch.touchId) != SDL_TOUCH_DEVICE_DIRECT) return std::nullopt;

    auto slot = std::ranges::find(touches, std::optional<std::int64_t>(touch.fingerId));
    if (slot == touches.end()) {
        if (type != InputType::FingerDown) return std::nullopt;
        slot = std::ranges::find(touches, std::optional<std::int64_t>());
        if (slot == touches.end()) slot = touches.emplace(touches.end());
        *slot = touch.fingerId;
    }
    if (type == InputType::FingerUp) slot->reset();

    const PixelSize size = Size();
    return InputEvent{.type = type,
                      .finger = static_cast<int>(slot - touches.begin()) + 1,
                      .x = touch.x * static_cast<float>(size.width),
                      .y = touch.y * static_cast<float>(size.height)};
}

} // namespace platform
