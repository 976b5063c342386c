/*
 * Connects tasks and their handles to the routines that run them. Handles hold routines weakly, so
 * one whose routine is gone counts as ended and joining it returns at once. Detached tasks belong
 * to one hidden object, whose end cancels them.
 */
#include "engine/core/Task.h"

#include "engine/core/Log.h"
#include "engine/core/Routine.h"
#include "engine/core/RunState.h"

namespace engine {

namespace {
struct DetachedTasks : Object {};
RunState<DetachedTasks> detachedTasks;

Task<> WaitForEnd(std::weak_ptr<detail::Routine> weak) {
    auto routine = weak.lock();
    if (!routine || routine->IsDone()) co_return;
    const Signal ended = routine->Ended();
    // The signal suffices for waiting; the routine need not stay in memory for it.
    routine.reset();
    co_await ended;
}
} // namespace

void detail::PromiseBase::KeepAlive(const Object& self) {
    // Stays null for an object that no shared_ptr holds.
    keepAlive = self.weak_from_this().lock();
}

void detail::LogCleanUpFailure(const std::exception& error) {
    LogFailure({}, error);
}

bool TaskHandle::IsRunning() const {
    const auto locked = routine.lock();
    return locked && !locked->IsDone();
}

void TaskHandle::Cancel() const {
    if (const auto locked = routine.lock()) locked->Cancel();
}

Task<> TaskHandle::Join() const {
    return WaitForEnd(routine);
}

TaskHandle StartDetached(Task<> task) {
    return detachedTasks->Start(std::move(task));
}

void detail::CancelDetachedTasks() {
    detachedTasks->EndLife();
}

} // namespace engine
