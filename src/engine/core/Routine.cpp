/*
 * Drives a started task from its first step to its end. A wait parks the innermost frame here, and
 * a wakeup resumes it through Run, which then checks whether the outermost task is done. Cancel
 * resumes the parked frame so that its wait throws, while Abandon destroys the frames unresumed.
 */
#include "engine/core/Routine.h"

#include "engine/core/Log.h"

namespace engine::detail {

namespace {
std::list<Routine*>& AllRoutines() {
    static std::list<Routine*> all;
    return all;
}
} // namespace

Routine::Routine(Task<> task, Ref<const Object> owner, bool endsWhenInactive)
    : task(std::move(task)),
      owner(owner),
      endsWhenInactive(endsWhenInactive),
      entry(AllRoutines().insert(AllRoutines().end(), this)) {}

Routine::~Routine() {
    AllRoutines().erase(entry);
}

void Routine::CancelAll() {
    std::vector<std::shared_ptr<Routine>> routines;
    // Shared copies keep the routines and the loop valid while cancelled ones remove themselves
    // from the list.
    for (Routine* routine : AllRoutines())
        routines.push_back(routine->shared_from_this());
    for (const auto& routine : routines)
        routine->Cancel();
}

void Routine::Begin() {
    task->handle.promise().routine = this;
    Run(task->handle);
}

void Routine::Cancel() {
    cancelled = true;
    if (parked) Unpark();
}

void Routine::Abandon() {
    cancelled = true;
    if (!parked) return;
    parked = {};
    Finish();
}

Signal Routine::Ended() {
    if (!ended) ended.emplace();
    return *ended;
}

Wakeup Routine::Park(std::coroutine_handle<> frame) {
    parked = frame;
    // A new serial for each wait makes wakeups left from earlier waits stale.
    return {shared_from_this(), ++serial};
}

void Routine::Unpark() {
    Run(std::exchange(parked, {}));
}

void Routine::Run(std::coroutine_handle<> frame) {
    // The resumed code may drop the last other hold on this routine, which is still needed below.
    const auto self = shared_from_this();
    frame.resume();
    if (!task || !task->handle.done()) return;
    try {
        task->await_resume();
    } catch (const Cancelled&) {
    } catch (const std::exception& error) {
        LogFailure(owner, error);
    }
    Finish();
}

void Routine::Finish() {
    // Dropping the frames may drop the owner, which looks at this routine again.
    std::exchange(task, std::nullopt).reset();
    if (ended) ended->Raise();
}

} // namespace engine::detail
