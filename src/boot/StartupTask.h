#pragma once

#include "foundation/Prelude.h"

namespace boot {

/// One named step of the start-up. Its operation is started with the task and must, sooner or later, call `Complete`
/// or `Fail` on it; an attempt that does neither ends by its time-out.
class StartupTask : public Object {
public:
    using Operation = std::function<void(Ref<StartupTask>)>;
    using Logger = std::function<void(const std::string&)>;

    struct Options {
        /// A label for log lines.
        std::string name = {};
        /// The task runs in a list of its own.
        bool singleMode = false;
        /// Of one attempt, in game time; 0 for none.
        float timeoutSeconds = 0;
        std::function<int()> getActiveCallId = {};
        Logger logDebug = {};
        Logger logWarning = {};
    };

    StartupTask(std::string operationName, Operation operation, Options options);

    /// Runs one attempt. An error raised while the operation is being started is passed on.
    Task<bool> Execute();
    /// A report that comes late counts for the attempt that is running then.
    void Complete();
    void Fail(bool force = false);

    const std::string& Name() const { return options.name; }
    const std::string& OperationName() const { return operationName; }
    bool SingleMode() const { return options.singleMode; }
    bool Done() const { return done; }
    bool Failed() const { return failed; }
    /// The failures so far.
    int Tries() const { return tries; }
    float Progress() const { return progress; }

private:
    Task<> TimeOut(Completion<bool> timedAttempt);
    void Write(const Logger& logger, std::string_view step, const std::string& details) const;
    std::string StateText() const;

    std::string operationName;
    Operation operation;
    Options options;
    Completion<bool> _tcs;
    bool done = false;
    bool failed = false;
    int tries = 0;
    float progress = 0;
};

using StartupTaskPtr = std::shared_ptr<StartupTask>;

} // namespace boot
