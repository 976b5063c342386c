#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Waits.h"

#include <list>

namespace engine::detail {

/// One started task with everything that it awaits, which is what gets cancelled as a whole.
class Routine : public std::enable_shared_from_this<Routine> {
public:
    Routine(Task<> task, Ref<const Object> owner, bool endsWhenInactive);

    ~Routine();

    /// For the shutdown: a waiting task keeps its owner in memory, which in turn holds the task.
    static void CancelAll();

    void Begin();
    void Cancel();
    /// Drops the frames without running any more of them, for an owner whose members are already gone.
    void Abandon();
    bool IsDone() const { return !task; }
    bool IsCancelled() const { return cancelled; }
    bool EndsWhenInactive() const { return endsWhenInactive; }
    Signal Ended();

    Wakeup Park(std::coroutine_handle<> frame);
    bool IsParkedAt(uint64_t waitSerial) const { return parked && serial == waitSerial; }
    void Unpark();

private:
    void Run(std::coroutine_handle<> frame);
    void Finish();

    std::optional<Task<>> task;
    Ref<const Object> owner;
    bool endsWhenInactive;
    bool cancelled = false;
    std::coroutine_handle<> parked;
    uint64_t serial = 0;
    std::optional<Signal> ended;
    std::list<Routine*>::iterator entry;
};

} // namespace engine::detail
