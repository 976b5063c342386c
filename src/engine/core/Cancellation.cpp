/*
 * Ties a cancel flag to the tasks and linked sources that depend on it. RunUntilCancelled starts
 * its task under a local owner, lists the handle in the token's state and waits for the task to
 * finish or be cancelled. The result comes back through a shared Outcome; one with neither
 * completion nor error means that the task was cancelled.
 */
#include "engine/core/Cancellation.h"

namespace engine {

struct detail::CancellationState {
    void Cancel() {
        cancelled = true;
        // Each list is emptied before it is walked, so a Cancel that comes back here does not go
        // over the same entries again.
        for (const auto& weak : std::exchange(linked, {})) {
            if (const auto state = weak.lock()) state->Cancel();
        }
        for (const TaskHandle& task : std::exchange(tasks, {}))
            task.Cancel();
    }

    bool cancelled = false;
    std::vector<std::weak_ptr<CancellationState>> linked;
    std::vector<TaskHandle> tasks;
};

namespace {
struct Outcome {
    bool completed = false;
    std::exception_ptr error;
};

Task<> Record(Task<> task, std::shared_ptr<Outcome> outcome) {
    try {
        co_await task;
        outcome->completed = true;
    } catch (const std::exception&) {
        outcome->error = std::current_exception();
    }
}
} // namespace

bool CancellationToken::IsCancelled() const {
    return state && state->cancelled;
}

CancellationSource::CancellationSource() {
    token.state = std::make_shared<detail::CancellationState>();
}

CancellationSource CancellationSource::Linked(std::initializer_list<CancellationToken> tokens) {
    CancellationSource source;
    for (const CancellationToken& parent : tokens) {
        if (!parent.state) continue;
        if (parent.IsCancelled()) source.Cancel();
        std::erase_if(parent.state->linked, [](const auto& weak) { return weak.expired(); });
        parent.state->linked.push_back(source.token.state);
    }
    return source;
}

void CancellationSource::Cancel() const {
    // This copy keeps the state alive if cancelling a task destroys the last source or token that
    // held it.
    const auto state = token.state;
    state->Cancel();
}

void CancellationSource::CancelAfter(double seconds, Clock clock) const {
    StartDetached(After(seconds, [source = *this] { source.Cancel(); }, clock));
}

Task<bool> RunUntilCancelled(Task<> task, CancellationToken token) {
    if (token.IsCancelled()) co_return false;
    const auto outcome = std::make_shared<Outcome>();
    Object owner;
    // Runs also when this coroutine is destroyed in mid-wait, and takes the task down with it.
    const Finally cancelIfLeftEarly([&] { owner.EndLife(); });

    const TaskHandle handle = owner.Start(Record(std::move(task), outcome));
    // A cancel during Start could not reach the handle, which is listed only below.
    if (token.IsCancelled()) handle.Cancel();
    if (token.state) {
        std::erase_if(token.state->tasks, [](const TaskHandle& other) { return !other.IsRunning(); });
        token.state->tasks.push_back(handle);
    }
    co_await handle.Join();
    if (outcome->error) std::rethrow_exception(outcome->error);
    co_return outcome->completed;
}

Task<bool> WithTimeout(Task<> task, double seconds, Clock clock) {
    const CancellationSource timeout;
    Object timer;
    // The timer belongs to a local owner, so it ends with this call, unlike the detached one in
    // CancelAfter.
    timer.Start(After(seconds, [timeout] { timeout.Cancel(); }, clock));
    co_return co_await RunUntilCancelled(std::move(task), timeout.Token());
}

} // namespace engine
