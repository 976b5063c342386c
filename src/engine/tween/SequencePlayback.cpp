/*
 * Plays its steps by seeking each to the sequence's time minus its own start. Show first plays out
 * the cycles that were passed over, then moves to the wanted time through PlayTo, which hands
 * backward moves to RewindTo. Callbacks run during these walks and may add steps, stop the
 * sequence or restart it, so the loops check for that as they go.
 */
#include "engine/tween/SequencePlayback.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// Below 0, so that steps at the very start also return to before their beginning and can complete
// again; at 0 a step of no length would count as ended.
constexpr double kBeforeStart = -1;

} // namespace

SequencePlayback::SequencePlayback(Ref<Object> owner, TweenSettings settings)
    : Playback(std::move(owner), 0, std::move(settings)) {}

void SequencePlayback::Chain(std::shared_ptr<Playback> step) {
    // Steps of 2 seconds chained, 3 grouped and 1 chained start at 0, 0 and 3, for a cycle of 4.
    groupStart = duration;
    Group(std::move(step));
}

void SequencePlayback::Group(std::shared_ptr<Playback> step) {
    Insert(groupStart, std::move(step));
}

void SequencePlayback::Insert(double time, std::shared_ptr<Playback> step) {
    if (!step || !step->IsAlive() || step->IsNested() || step.get() == this) return;
    step->Nest();
    duration = std::max(duration, time + step->TotalDuration());
    // The upper bound places a step after those with the same start, which keeps the order of
    // adding.
    steps.insert(std::ranges::upper_bound(steps, time, {}, &Step::start), {time, std::move(step)});
}

// Advance ignores nested playbacks, so steps left alive would never end by themselves.
void SequencePlayback::Stop() {
    Playback::Stop();
    for (const Step& step : steps)
        step.playback->Stop();
}

void SequencePlayback::Show(int cycle, double time) {
    if (cycle < shownCycle) ShowStart();
    // A long frame must not skip the callbacks of the cycles that it passes over.
    while (shownCycle < cycle) {
        // Counted up before playing, so that a restart from a callback, which sets it to 0, shows
        // in the check below.
        const int passed = shownCycle++;
        PlayTo(RunsBackwards(passed) ? 0 : duration);
        if (shownCycle != passed + 1) return;
        // Between a forward and a backward cycle nothing is rewound, as the next begins where the
        // last one stopped.
        if (!RunsBackwards(passed) && !RunsBackwards(passed + 1)) RewindTo(kBeforeStart);
    }

    const bool eased = settings.ease.StandardEase() != Ease::Linear && duration > 0 && std::isfinite(duration);
    // Clamped because an ease that overshoots would leave the cycle.
    if (eased) time = duration * std::clamp(settings.ease.Evaluate(static_cast<float>(time / duration)), 0.0f, 1.0f);
    PlayTo(RunsBackwards(cycle) ? duration - time : time);
}

void SequencePlayback::ShowStart() {
    shownCycle = 0;
    RewindTo(kBeforeStart);
}

void SequencePlayback::PlayTo(double time) {
    if (time < shownTime) return RewindTo(time);
    shownTime = time;
    const int rewindsBefore = rewinds;
    for (size_t i = 0; i < steps.size() && IsAlive() && rewinds == rewindsBefore; ++i) {
        // The copy also keeps the playback alive if the list reallocates.
        const Step step = steps[i]; // a callback may add steps
        step.playback->Seek(time - step.start);
    }
}

void SequencePlayback::RewindTo(double time) {
    shownTime = time;
    ++rewinds;
    // Walks backwards so that, where several steps change the same thing, the earliest restores
    // its start last and wins.
    for (size_t i = steps.size(); i-- > 0 && IsAlive();) {
        const Step step = steps[i];
        step.playback->Seek(time - step.start);
    }
}

} // namespace engine
