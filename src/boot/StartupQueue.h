#pragma once

#include "boot/StartupTaskRunner.h"

namespace boot {

/// A start-up scene's queue of tasks together with its runner. Its steps end with it.
class StartupQueue : public Object {
public:
    struct Mode {
        bool single = false;
        float timeoutSeconds = 30;
    };
    static constexpr Mode kAlone{true, 30};
    /// For a step that may wait for the player. It must see to its own end.
    static constexpr Mode kAloneWithoutTimeout{true, 0};
    static constexpr Mode kTogether{false, 30};

    StartupQueue(std::string taskName, StartupTaskRunner::Options runnerOptions);

    /// A task whose operation reports its own end.
    StartupTaskPtr Add(std::string operationName, Mode mode, StartupTask::Operation operation);
    /// A task that is complete when the step returns.
    StartupTaskPtr AddStep(std::string operationName, Mode mode, std::function<void()> step);
    /// A task that is complete when the step has ended. An error in the step leaves the task to its time-out.
    StartupTaskPtr AddAsyncStep(std::string operationName, Mode mode, std::function<Task<>()> step);

    /// Runs list after list, until the queue is empty or a list has failed. `beforeList` is told each one's size.
    Task<> Run(std::function<void(int)> beforeList = {});

    int Size() const { return int(tasks.size()); }
    int ActiveCallId() const { return runner.ActiveCallId(); }

private:
    std::string taskName;
    StartupTaskRunner::Queue tasks;
    StartupTaskRunner runner;
};

} // namespace boot
