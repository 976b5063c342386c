/*
 * Cuts the queue into lists and runs each list in batches until nothing in it fails or a task has
 * used up its tries. `ExecuteTaskList` numbers the call and limits nesting, `RunBatches` repeats
 * with the tasks that failed, and `RunBatch` starts them and waits for all. The tasks keep their
 * own count of tries from batch to batch, while a shared `Batch` collects one round's failures and
 * error.
 */
#include "boot/StartupTaskRunner.h"

namespace boot {
namespace {

/// The operation names of the tasks that have no tries left, joined by commas.
std::optional<std::string> TerminalTaskMethods(const StartupTaskRunner::List& failedTasks) {
    std::optional<std::string> names;
    for (const StartupTaskPtr& task : failedTasks) {
        if (task->Tries() < StartupTaskRunner::MaxTaskRetries) continue;
        names = names ? *names + "," + task->OperationName() : task->OperationName();
    }
    return names;
}

} // namespace

StartupTaskRunner::List StartupTaskRunner::GetCurrentTasks(Queue& queue) {
    List list;
    // The first task is taken whatever its mode, so a filled queue gives at least one. With A, B,
    // S, C queued and only S single, successive calls give A and B, then S, then C.
    while (!queue.empty() && (list.empty() || !queue.front()->SingleMode())) {
        list.push_back(queue.front());
        queue.pop_front();
        if (list.back()->SingleMode()) break;
    }
    return list;
}

Task<bool> StartupTaskRunner::ExecuteTaskList(List taskList) {
    if (taskList.empty()) co_return true;

    const int callId = ++_executeTaskListCallId;
    _executeTaskListCallStack.push_back(callId);
    // Set up before the depth check, so that a refused call leaves the stack too.
    const Finally leave([&] {
        Write(options.logDebug, fmt::format("EXIT callId={}, depth={}, frame={}, timeScale={}", callId,
                                            _executeTaskListCallStack.size(), Time::Frame(), Time::Scale()));
        std::erase(_executeTaskListCallStack, callId);
    });

    const std::string call =
        fmt::format("callId={}, depth={}, taskCount={}", callId, _executeTaskListCallStack.size(), taskList.size());
    Write(options.logDebug, fmt::format("ENTER {}, frame={}, timeScale={}", call, Time::Frame(), Time::Scale()));
    // The stack already holds this call: three may be in progress at once, and a fourth is
    // refused.
    if (_executeTaskListCallStack.size() > MaxExecutionDepth) {
        Write(options.logError, "RE-ENTRY DETECTED " + call);
        co_return false;
    }
    co_return co_await RunBatches(std::move(taskList), callId);
}

Task<bool> StartupTaskRunner::RunBatches(List tasks, int callId) {
    for (int batch = 1;; ++batch) {
        const std::string label = fmt::format("callId={}, batch={}", callId, batch);
        if (batch > 1) {
            Write(options.logDebug,
                  fmt::format("RETRY_BATCH {}, taskCount={}, frame={}", label, tasks.size(), Time::Frame()));
            co_await NextFrame();
        }

        tasks = co_await RunBatch(tasks, label);
        const std::string outcome = fmt::format("{}, failedCount={}", label, tasks.size());
        if (tasks.empty()) {
            Write(options.logDebug, "batch completed " + outcome);
            co_return true;
        }
        // One task out of tries ends the whole call, even if others could go on. A task that fails
        // in batches 1, 2 and 3 reaches `Tries()` 3 and gives false here.
        if (const std::optional<std::string> terminal = TerminalTaskMethods(tasks)) {
            Write(options.logError, fmt::format("terminal failure {}, terminalTaskMethods={}", outcome, *terminal));
            co_return false;
        }
        Write(options.logWarning, "retrying failed tasks " + outcome);
    }
}

Task<StartupTaskRunner::List> StartupTaskRunner::RunBatch(List tasks, std::string batchLabel) {
    const auto batch = std::make_shared<Batch>();
    std::vector<TaskHandle> handles;
    for (const StartupTaskPtr& task : tasks) {
        Write(options.logDebug, fmt::format("scheduling task {}, task={}, method={}, tries={}, frame={}", batchLabel,
                                            task->Name(), task->OperationName(), task->Tries(), Time::Frame()));
        handles.push_back(Start(ExecuteAndTrackFailure(task, batch)));
        co_await NextFrame();
    }
    // Every attempt is joined before an error is passed on, so none is still running when the
    // caller hears of it.
    for (const TaskHandle& handle : handles)
        co_await handle.Join();
    if (batch->error) std::rethrow_exception(batch->error);
    co_return batch->failedTasks;
}

Task<> StartupTaskRunner::ExecuteAndTrackFailure(StartupTaskPtr task, std::shared_ptr<Batch> batch) {
    try {
        Task<bool> attempt = options.executeTask ? options.executeTask(task) : task->Execute();
        if (co_await attempt) co_return;
        // A timed-out attempt returns false without a call to `Fail`, so it is counted here and
        // uses up a try. An operation that called `Fail` itself is not counted twice.
        if (!task->Failed()) task->Fail();
        batch->failedTasks.push_back(task);
    } catch (const std::exception&) {
        // An error does not lead to a retry: the task stays out of `failedTasks`, and `RunBatch`
        // throws the error on. If several tasks raise one, the last remains.
        batch->error = std::current_exception();
    }
}

void StartupTaskRunner::Write(const StartupTask::Logger& logger, const std::string& message) const {
    if (logger) logger(fmt::format("{} ExecuteTaskList {}", options.debugPrefix, message));
}

} // namespace boot
