#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Waits.h"
#include "engine/tween/TweenSettings.h"

#include <functional>
#include <memory>

namespace engine {

class Playback;

/// A small, copyable handle of a running animation. It is empty when nothing was started, and dead once the animation
/// has ended, was stopped or has lost its target; every operation is safe on both. `co_await tween` waits until it
/// is no longer alive.
class Tween {
public:
    Tween() = default;
    explicit Tween(const std::shared_ptr<Playback>& playback);

    bool IsAlive() const;
    bool IsEmpty() const { return !started; }
    /// The object whose end is this animation's end.
    Ref<Object> Target() const;
    /// Seconds, with the delay and every cycle.
    float TotalDuration() const;

    /// Leaves the value where it is and runs no completion. A sequence that holds this tween goes on without it.
    void Stop() const;
    /// Jumps to the end (of the present cycle, if endless) and runs the completions.
    void Complete() const;
    void SetPaused(bool paused) const;
    void SetElapsedTotal(float seconds) const;
    /// Counts the present cycle; `kEndlessCycles` repeats without end.
    Tween SetRemainingCycles(int cycles) const;

    /// Runs `callback` at the end, unless the animation is stopped or `owner` is gone by then. On an empty handle
    /// there is nothing to wait for, so it runs at once.
    Tween OnComplete(Ref<Object> owner, std::function<void()> callback) const;

    Until operator co_await() const;

    friend bool operator==(const Tween& a, const Tween& b) {
        return !a.playback.owner_before(b.playback) && !b.playback.owner_before(a.playback);
    }

private:
    friend class Sequence;

    std::shared_ptr<Playback> Live() const;

    std::weak_ptr<Playback> playback;
    bool started = false;
};

/// The wait for a tween as a task, for `WhenAll` and the like.
Task<> WaitFor(Tween tween);

} // namespace engine
