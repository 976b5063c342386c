/*
 * Holds the program's focus, its quit flag and its frame rate settings in one shared state, and
 * tells components and subscribers when the focus changes. Quit only sets a flag, which the frame
 * loop reads between frames.
 */
#include "engine/Application.h"

#include "engine/core/RunState.h"
#include "engine/scene/World.h"

namespace engine {

namespace {
struct State {
    Event<bool> onFocus;
    Event<bool> onPause;
    Event<> onQuit;
    bool hasFocus = true;
    bool quitting = false;
    int targetFrameRate = 60;
    bool mayRest = false;
};
RunState<State> state;
} // namespace

Event<bool>& Application::OnFocus() {
    return state->onFocus;
}

Event<bool>& Application::OnPause() {
    return state->onPause;
}

Event<>& Application::OnQuit() {
    return state->onQuit;
}

void Application::SetFocused(bool hasFocus) {
    // The new value is stored before anyone is told, so a handler that asks HasFocus gets the new
    // answer. A repeated report of the same focus ends here.
    if (std::exchange(state->hasFocus, hasFocus) == hasFocus) return;
    detail::World::Get().Broadcast([&](Component& component) { component.OnAppFocus(hasFocus); });
    state->onFocus(hasFocus);
    detail::World::Get().Broadcast([&](Component& component) { component.OnAppPause(!hasFocus); });
    state->onPause(!hasFocus);
}

bool Application::HasFocus() {
    return state->hasFocus;
}

void Application::Quit() {
    state->quitting = true;
}

bool Application::IsQuitting() {
    return state->quitting;
}

void Application::SetTargetFrameRate(int framesPerSecond) {
    // Zero and negative rates are ignored, because the frame loop divides by this number.
    if (framesPerSecond > 0) state->targetFrameRate = framesPerSecond;
}

int Application::TargetFrameRate() {
    return state->targetFrameRate;
}

void Application::SetMayRest(bool value) {
    state->mayRest = value;
}

bool Application::MayRest() {
    return state->mayRest;
}

} // namespace engine
