/*
 * Gathers start-up steps as tasks and runs them list by list, in the order in which they were
 * added. The two step forms wrap a plain or an asynchronous function so that its normal end calls
 * `Complete` on the task. `Run` then drains the queue through the runner.
 */
#include "boot/StartupQueue.h"

namespace boot {
namespace {

Task<> CompleteAfter(Task<> step, Ref<StartupTask> task) {
    co_await step;
    if (task) task->Complete();
}

} // namespace

StartupQueue::StartupQueue(std::string taskName, StartupTaskRunner::Options runnerOptions)
    : taskName(std::move(taskName)), runner(std::move(runnerOptions)) {}

StartupTaskPtr StartupQueue::Add(std::string operationName, Mode mode, StartupTask::Operation operation) {
    const StartupTask::Options options{
        .name = taskName, .singleMode = mode.single, .timeoutSeconds = mode.timeoutSeconds};
    return tasks.emplace_back(std::make_shared<StartupTask>(std::move(operationName), std::move(operation), options));
}

StartupTaskPtr StartupQueue::AddStep(std::string operationName, Mode mode, std::function<void()> step) {
    return Add(std::move(operationName), mode, [step](Ref<StartupTask> task) {
        step();
        task->Complete();
    });
}

StartupTaskPtr StartupQueue::AddAsyncStep(std::string operationName, Mode mode, std::function<Task<>()> step) {
    return Add(std::move(operationName), mode,
               [this, step](Ref<StartupTask> task) { Start(CompleteAfter(step(), task)); });
}

Task<> StartupQueue::Run(std::function<void(int)> beforeList) {
    while (!tasks.empty()) {
        // The list leaves the queue before it runs, so after a failure its tasks are gone while
        // the later ones stay queued. Tasks added meanwhile are picked up by the loop.
        const StartupTaskRunner::List list = StartupTaskRunner::GetCurrentTasks(tasks);
        if (beforeList) beforeList(int(list.size()));
        if (!co_await runner.ExecuteTaskList(list)) co_return;
    }
}

} // namespace boot
