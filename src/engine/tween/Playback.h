#pragma once

#include "engine/core/Ref.h"
#include "engine/tween/TweenSettings.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// The running state behind a `Tween` handle: its clock, delay, cycles and completion. What a moment of a cycle
/// looks like is left to the subclasses. For the tween system's own use.
class Playback {
public:
    Playback(Ref<Object> target, double duration, TweenSettings settings);
    virtual ~Playback() = default;

    bool IsAlive() const { return !ended && target; }
    bool IsNested() const { return nested; }
    const Ref<Object>& Target() const { return target; }
    /// The delay and all cycles; infinite when they never end.
    double TotalDuration() const;
    double CycleDuration() const { return duration; }
    double Elapsed() const { return elapsed; }

    void Advance(float gameSeconds, float realSeconds);
    /// Shows the moment `time` seconds after the start, earlier or later than the present one.
    void Seek(double time);
    void Complete();
    virtual void Stop();

    /// Hands the clock over to a sequence, which may play this several times and ends it with itself.
    void Nest() { nested = true; }
    void SetPaused(bool value) { paused = value; }
    void SetRemainingCycles(int count);
    void AddCompletion(Ref<Object> owner, std::function<void()> callback);

protected:
    /// `time` runs from 0 to `duration` within the cycle.
    virtual void Show(int cycle, double time) = 0;
    /// Goes back to how things were before the first cycle.
    virtual void ShowStart() = 0;

    bool RunsBackwards(int cycle) const;

    double duration;
    TweenSettings settings;

private:
    struct Completion {
        Ref<Object> owner;
        std::function<void()> callback;
    };

    int CycleAt(double time) const;
    void Finish();

    Ref<Object> target;
    std::vector<Completion> completions;
    double elapsed = 0;
    bool begun = false;
    bool atEnd = false;
    bool ended = false;
    bool nested = false;
    bool paused = false;
};

} // namespace engine
