#include "engine/input/Input.h"

#include "engine/core/RunState.h"
#include "engine/input/Screen.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

using platform::InputEvent;
using platform::InputType;

/// A tap strays less. In shares of the screen's width.
constexpr float kShortestFlick = 0.02f;

struct InputState {
    std::vector<Touch> touches;
    std::vector<InputEvent> typing;
    /// Finger events that wait for the next frame, because their finger has already changed its phase in this one.
    std::vector<InputEvent> postponed;
    Vec2 pointerPosition{0};
    Vec2 hoverPosition{0};
    std::string heldLetters;
    float wheel = 0;
    bool rightClicked = false;
};

RunState<InputState> state;

Vec2 PositionOf(const InputEvent& event) {
    return {event.x, Screen::Size().y - event.y};
}

/// In a slow frame a whole flick fits between a finger's coming down and its lifting.
bool IsUnseenFlick(const Touch& touch) {
    return touch.isNew && glm::length(touch.deltaPosition) > Screen::Size().x * kShortestFlick;
}

void ApplyFingerEvent(const InputEvent& event) {
    const auto touch = std::ranges::find(state->touches, event.finger, &Touch::fingerId);
    if (touch == state->touches.end()) {
        if (event.type == InputType::FingerDown) {
            state->touches.push_back({event.finger, TouchPhase::Began, PositionOf(event), Vec2(0)});
        } else if (state->touches.empty()) {
            state->pointerPosition = PositionOf(event);
        }
        return;
    }
    const bool hasPostponed = std::ranges::count(state->postponed, event.finger, &InputEvent::finger) > 0;
    if (touch->phase == TouchPhase::Began || touch->IsLifted() || hasPostponed) {
        state->postponed.push_back(event);
        return;
    }
    if (event.type == InputType::FingerCancel) {
        touch->phase = TouchPhase::Canceled;
        return;
    }
    touch->deltaPosition += PositionOf(event) - touch->position;
    touch->position = PositionOf(event);
    if (touch->deltaPosition != Vec2(0)) touch->phase = TouchPhase::Moved;
    if (event.type != InputType::FingerUp) return;
    if (IsUnseenFlick(*touch)) return state->postponed.push_back(event);
    touch->phase = TouchPhase::Ended;
}

void CancelAllFingers() {
    for (const Touch& touch : state->touches)
        ApplyFingerEvent({InputType::FingerCancel, touch.fingerId});
}

void Apply(const InputEvent& event) {
    switch (event.type) {
    case InputType::FingerDown:
    case InputType::FingerMove:
    case InputType::FingerUp:
    case InputType::FingerCancel:
        ApplyFingerEvent(event);
        break;
    case InputType::Wheel:
        state->wheel += event.wheel;
        if (state->touches.empty()) state->pointerPosition = PositionOf(event);
        break;
    case InputType::Key:
    case InputType::Text:
        state->typing.push_back(event);
        break;
    case InputType::Hover:
        state->hoverPosition = PositionOf(event);
        break;
    case InputType::RightClick:
        state->rightClicked = true;
        break;
    case InputType::LetterDown:
        state->heldLetters += event.text;
        state->typing.push_back(event);
        break;
    case InputType::LetterUp:
        std::erase(state->heldLetters, event.text[0]);
        break;
    case InputType::FocusLost:
        state->heldLetters.clear();
        CancelAllFingers();
        break;
    default:
        break;
    }
}

} // namespace

std::span<const Touch> Input::Touches() {
    return state->touches;
}

bool Input::PointerPressed() {
    return !state->touches.empty() && state->touches.front().phase == TouchPhase::Began;
}

bool Input::PointerHeld() {
    return !state->touches.empty() && !state->touches.front().IsLifted();
}

bool Input::PointerReleased() {
    return !state->touches.empty() && state->touches.front().phase == TouchPhase::Ended;
}

bool Input::PointerCancelled() {
    return !state->touches.empty() && state->touches.front().phase == TouchPhase::Canceled;
}

Vec2 Input::PointerPosition() {
    return state->pointerPosition;
}

Vec2 Input::HoverPosition() {
    return state->hoverPosition;
}

bool Input::RightClicked() {
    return state->rightClicked;
}

bool Input::IsLetterHeld(char letter) {
    return state->heldLetters.find(letter) != std::string::npos;
}

float Input::Wheel() {
    return state->wheel;
}

bool Input::BackPressed() {
    return std::ranges::find(state->typing, platform::Key::Back, &InputEvent::key) != state->typing.end();
}

std::span<const InputEvent> Input::Typing() {
    return state->typing;
}

void Input::BeginFrame(std::span<const InputEvent> events) {
    std::erase_if(state->touches, [](const Touch& touch) { return touch.IsLifted(); });
    for (Touch& touch : state->touches) {
        touch.isNew = touch.phase == TouchPhase::Began;
        touch.phase = TouchPhase::Stationary;
        touch.deltaPosition = Vec2(0);
    }
    state->typing.clear();
    state->wheel = 0;
    state->rightClicked = false;
    for (const InputEvent& event : std::exchange(state->postponed, {}))
        Apply(event);
    for (const InputEvent& event : events)
        Apply(event);
    if (!state->touches.empty()) state->hoverPosition = state->pointerPosition = state->touches.front().position;
}

} // namespace engine
