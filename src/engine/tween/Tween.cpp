/*
 * Passes operations on a handle to the animation behind it, which the handle refers to only
 * weakly. Live() is the common gate: it gives null for an empty handle, a destroyed playback or
 * one that has ended, and the operations then do nothing or return a neutral value. The shared
 * pointer it returns keeps the playback in memory for the length of one call.
 */
#include "engine/tween/Tween.h"

#include "engine/tween/Playback.h"

namespace engine {

Tween::Tween(const std::shared_ptr<Playback>& playback) : playback(playback), started(true) {}

bool Tween::IsAlive() const {
    return Live() != nullptr;
}

Ref<Object> Tween::Target() const {
    const auto live = Live();
    return live ? live->Target() : Ref<Object>();
}

float Tween::TotalDuration() const {
    const auto live = Live();
    return live ? static_cast<float>(live->TotalDuration()) : 0;
}

void Tween::Stop() const {
    if (const auto live = Live()) live->Stop();
}

void Tween::Complete() const {
    if (const auto live = Live()) live->Complete();
}

void Tween::SetPaused(bool paused) const {
    if (const auto live = Live()) live->SetPaused(paused);
}

void Tween::SetElapsedTotal(float seconds) const {
    const auto live = Live();
    if (!live) return;
    if (seconds < live->Elapsed()) live->Seek(-1); // so that callbacks at the very start are due again
    live->Seek(seconds);
}

Tween Tween::SetRemainingCycles(int cycles) const {
    if (const auto live = Live()) live->SetRemainingCycles(cycles);
    return *this;
}

Tween Tween::OnComplete(Ref<Object> owner, std::function<void()> callback) const {
    const Tween self = *this; // the callback may overwrite the field that holds this handle
    // A handle that was started but is now dead drops the callback; only an empty one runs it
    // here.
    if (const auto live = Live())
        live->AddCompletion(std::move(owner), std::move(callback));
    else if (IsEmpty() && owner && callback)
        callback();
    return self;
}

Until Tween::operator co_await() const {
    // The condition holds its own copy of the handle, so the awaited one may be reassigned
    // meanwhile.
    return Until([tween = *this] { return !tween.IsAlive(); });
}

std::shared_ptr<Playback> Tween::Live() const {
    auto live = playback.lock();
    return live && live->IsAlive() ? live : nullptr;
}

Task<> WaitFor(Tween tween) {
    co_await tween;
}

} // namespace engine
