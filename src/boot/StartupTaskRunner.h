#pragma once

#include "boot/StartupTask.h"

#include <deque>

namespace boot {

/// Runs lists of start-up tasks: it starts them a frame apart, waits for all, and tries the failed ones again until
/// they succeed or one has failed three times.
class StartupTaskRunner : public Object {
public:
    using Queue = std::deque<StartupTaskPtr>;
    using List = std::vector<StartupTaskPtr>;

    static constexpr int MaxTaskRetries = 3;
    static constexpr int MaxExecutionDepth = 3;

    struct Options {
        /// How one task is run; by default its own `Execute`.
        std::function<Task<bool>(StartupTaskPtr)> executeTask = {};
        StartupTask::Logger logDebug = {};
        StartupTask::Logger logWarning = {};
        StartupTask::Logger logError = {};
        std::string debugPrefix = {};
    };

    explicit StartupTaskRunner(Options options) : options(std::move(options)) {}
    /// The calls in progress unwind while the members that they clean up are still there.
    ~StartupTaskRunner() override { EndLife(); }

    /// Takes the next list off the queue: one single-mode task, or all the tasks before the next such.
    static List GetCurrentTasks(Queue& queue);
    /// False when a task failed for good, or when the call was refused as re-entry.
    Task<bool> ExecuteTaskList(List taskList);
    /// Of the innermost call in progress; 0 when there is none.
    int ActiveCallId() const { return _executeTaskListCallStack.empty() ? 0 : _executeTaskListCallStack.back(); }

private:
    struct Batch {
        List failedTasks;
        std::exception_ptr error;
    };

    Task<bool> RunBatches(List tasks, int callId);
    /// Gives the tasks that failed.
    Task<List> RunBatch(List tasks, std::string batchLabel);
    Task<> ExecuteAndTrackFailure(StartupTaskPtr task, std::shared_ptr<Batch> batch);
    void Write(const StartupTask::Logger& logger, const std::string& message) const;

    Options options;
    std::vector<int> _executeTaskListCallStack;
    int _executeTaskListCallId = 0;
};

} // namespace boot
