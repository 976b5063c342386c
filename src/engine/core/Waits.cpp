/*
 * Suspends tasks and wakes them again, either by polling once per phase or when a signal is
 * raised. Suspend parks the frame in its routine and hands the resulting wakeup to the wait, which
 * stores it in a phase's list or among a signal's waiters. Resuming a wakeup does nothing once its
 * routine has moved on, so stale entries are harmless and are swept out later. WhenAll and After
 * are built on top of these waits.
 */
#include "engine/core/Waits.h"

#include "engine/core/Routine.h"
#include "engine/core/RunState.h"

#include <array>

namespace engine {

namespace {
struct Parked {
    Wakeup wakeup;
    PolledWait* wait;
    int64_t frame;
    /// Kept here, so that a task is not touched at all while it sleeps.
    Deadline deadline;
};
RunState<std::array<std::vector<Parked>, 3>> parkedByPhase;

// A sum of frame times falls a hair short of the round number that it stands for.
constexpr double kTimeTolerance = 1e-6;

Task<> KeepFirstError(Task<> task, std::shared_ptr<std::exception_ptr> firstError) {
    try {
        co_await task;
    } catch (const std::exception&) {
        if (!*firstError) *firstError = std::current_exception();
    }
}
} // namespace

bool Wakeup::IsPending() const {
    return routine->IsParkedAt(serial);
}

void Wakeup::Resume() const {
    if (IsPending()) routine->Unpark();
}

bool Wait::Suspend(std::coroutine_handle<> task, detail::Routine* owner) {
    routine = owner;
    // Without parking, the task goes straight on to await_resume, where a cancelled one throws.
    if (routine->IsCancelled() || IsOverAtOnce()) return false;
    Park(routine->Park(task));
    return true;
}

void Wait::await_resume() const {
    if (routine->IsCancelled()) throw Cancelled();
}

void PolledWait::Park(Wakeup wakeup) {
    (*parkedByPhase)[size_t(phase)].push_back({std::move(wakeup), this, Time::Frame(), deadline});
}

void detail::ResumeWaits(Phase phase) {
    std::vector<Parked>& parked = (*parkedByPhase)[size_t(phase)];
    // Resumed tasks may park again and append here; those entries are left for a later call. The
    // list may also reallocate, hence the indices and the copied wakeup.
    const size_t count = parked.size();
    for (size_t i = 0; i < count; ++i) {
        if (!parked[i].deadline.HasCome() || (phase == Phase::Frame && parked[i].frame == Time::Frame())) continue;
        // The wait is looked at only while its task is still parked on it, since it may be gone
        // afterwards.
        if (!parked[i].wakeup.IsPending() || !parked[i].wait->IsOver()) continue;
        const Wakeup wakeup = parked[i].wakeup;
        wakeup.Resume();
    }
    std::erase_if(parked, [](const Parked& entry) { return entry.deadline.HasCome() && !entry.wakeup.IsPending(); });
}

// One second begun at 10 gets the deadline 10.999999.
Seconds::Seconds(double seconds, Clock clock)
    : PolledWait(Phase::Frame, {clock, Time::Now(clock) + seconds - kTimeTolerance}) {}

bool Until::IsOver() {
    try {
        return condition();
    } catch (const std::exception&) {
        // Kept for await_resume, so that the error surfaces in the waiting task and not in the
        // polling loop.
        error = std::current_exception();
        return true;
    }
}

void Until::await_resume() const {
    Wait::await_resume();
    if (error) std::rethrow_exception(error);
}

Until While(std::function<bool()> condition) {
    return Until([condition = std::move(condition)] { return !condition(); });
}

Signal::Signal() : state(std::make_shared<State>()) {}

void Signal::Awaiter::Park(Wakeup wakeup) {
    std::erase_if(state->waiters, [](const Wakeup& waiter) { return !waiter.IsPending(); });
    state->waiters.push_back(std::move(wakeup));
}

void Signal::Raise() const {
    state->raised = true;
    // The list is emptied first, because a resumed task may wait on this signal again.
    for (const Wakeup& waiter : std::exchange(state->waiters, {}))
        waiter.Resume();
}

Task<> WhenAll(std::vector<Task<>> tasks) {
    const auto firstError = std::make_shared<std::exception_ptr>();
    Object group;
    // Declared after the group and so run before its destructor, this lets unfinished tasks unwind
    // by cancellation; the destructor alone would drop their frames unresumed.
    const Finally cancelTheRest([&] { group.EndLife(); });

    std::vector<TaskHandle> handles;
    for (Task<>& task : tasks)
        handles.push_back(group.Start(KeepFirstError(std::move(task), firstError)));
    // A failure does not stop the others: all are joined, then the error that came first in time
    // is rethrown.
    for (const TaskHandle& handle : handles)
        co_await handle.Join();
    if (*firstError) std::rethrow_exception(*firstError);
}

Task<> After(double seconds, std::function<void()> action, Clock clock) {
    co_await Seconds(seconds, clock);
    action();
}

} // namespace engine
