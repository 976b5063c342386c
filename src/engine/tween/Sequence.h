#pragma once

#include "engine/tween/Tween.h"

namespace engine {

class SequencePlayback;

/// A tween made of other tweens, waits and callbacks. It starts by itself, and it and its callbacks end with its
/// owner. Dead and empty tweens are left out.
///
///     Sequence::Create(this, {.useUnscaledTime = true}).Chain(grow).Group(fade).ChainDelay(1).ChainCallback(hide);
class Sequence : public Tween {
public:
    Sequence() = default;

    /// The default ease of a sequence is linear. `Incremental` cycles play as `Restart`.
    static Sequence Create(Ref<Object> owner, TweenSettings settings = {});

    /// Starts when everything added so far has ended.
    Sequence Chain(const Tween& tween) const;
    /// Starts together with what was chained last.
    Sequence Group(const Tween& tween) const;
    Sequence Insert(float atTime, const Tween& tween) const;
    Sequence ChainDelay(float seconds) const;
    Sequence ChainCallback(std::function<void()> callback) const;
    Sequence InsertCallback(float atTime, std::function<void()> callback) const;

    /// The seconds from the start to the end of what has been added so far.
    float CycleDuration() const;
    Sequence SetRemainingCycles(int cycles) const;
    using Tween::OnComplete;
    /// Runs after the last cycle, unless the sequence is stopped.
    Sequence OnComplete(std::function<void()> callback) const;

private:
    std::shared_ptr<SequencePlayback> Steps() const;
};

} // namespace engine
