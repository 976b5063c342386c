#pragma once

#include "engine/core/Waits.h"

#include <functional>

namespace engine {

/// One background thread that does its jobs in order, and starts those of a frame when the frame is over: a save that
/// is replaced within its frame is never written. A job gets copies and touches no `Object`.
class Worker {
public:
    /// The job runs even if nobody waits for it any more. `done` runs on the main thread at the start of a later
    /// frame (under the virtual clock, always the next), with the job's error if it had one.
    static void Post(std::function<void()> job, std::function<void(std::exception_ptr)> done = {});
    /// Blocks until every posted job has run. The engine does this before it exits.
    static void Drain();
    static void DeliverAnswers();
    static void StartJobs();
};

/// Runs the job on the worker and waits for it; its error is raised here.
Task<> RunOnWorker(std::function<void()> job);

/// The same for a job with a result.
template <class F>
Task<std::invoke_result_t<F>> ComputeOnWorker(F job) {
    auto result = std::make_shared<std::optional<std::invoke_result_t<F>>>();
    co_await RunOnWorker([job, result] { result->emplace(job()); });
    co_return std::move(**result);
}

} // namespace engine
