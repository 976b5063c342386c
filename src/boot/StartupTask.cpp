/*
 * Runs one attempt of an operation and turns its report into a result that can be awaited.
 * `Execute` sets up a fresh completion, starts the operation and waits; `Complete`, `Fail` or the
 * time-out settles it, and the first to do so decides the result.
 */
#include "boot/StartupTask.h"

#include "foundation/text/BoolText.h"

namespace boot {

StartupTask::StartupTask(std::string operationName, Operation operation, Options options)
    : operationName(std::move(operationName)), operation(std::move(operation)), options(std::move(options)) {}

Task<bool> StartupTask::Execute() {
    failed = false;
    // Must come before the operation starts, since that may report at once, and the report has to
    // reach this attempt's completion.
    _tcs = {};
    Write(options.logDebug, "Execute ENTER", StateText());

    progress = 0;
    Write(options.logDebug, "ExecuteTaskInternal", "");
    operation(this);

    const TaskHandle timeout = options.timeoutSeconds > 0 ? Start(TimeOut(_tcs)) : TaskHandle();
    const Finally stopTimeout([&] { timeout.Cancel(); });
    const bool result = co_await _tcs.Result();
    if (result || failed)
        Write(options.logDebug, "Execute EXIT", fmt::format("result={}, {}", BoolText(result), StateText()));
    co_return result;
}

// Holds its own attempt's completion, so it cannot end a later one. It leaves `failed` and `tries`
// alone; the runner sees that and calls `Fail` to count the attempt.
Task<> StartupTask::TimeOut(Completion<bool> timedAttempt) {
    co_await Seconds(options.timeoutSeconds);
    Log::Warning(
        fmt::format("[StartupTask] Task '{}' timed out after {} seconds", operationName, options.timeoutSeconds));
    timedAttempt.TrySet(false);
}

void StartupTask::Complete() {
    progress = 1;
    done = true;
    Write(options.logDebug, "Complete", StateText());
    // The copy keeps the completion usable should `_tcs` be replaced while `TrySet` runs.
    Completion<bool>(_tcs).TrySet(true);
}

void StartupTask::Fail(bool force) {
    failed = true;
    ++tries;
    Write(options.logWarning, "Fail", fmt::format("force={}, ", BoolText(force)));
    Completion<bool>(_tcs).TrySet(false);
}

std::string StartupTask::StateText() const {
    return fmt::format("done={}, failed={}, ", BoolText(done), BoolText(failed));
}

void StartupTask::Write(const Logger& logger, std::string_view step, const std::string& details) const {
    if (!logger) return;
    const int callId = options.getActiveCallId ? options.getActiveCallId() : 0;
    logger(fmt::format("StartupTask.{} activeCallId={}, task={}, method={}, tries={}, {}frame={}", step, callId, Name(),
                       operationName, tries, details, Time::Frame()));
}

} // namespace boot
