/*
 * Runs startup tasks whose operations complete, fail, stay silent or throw, and checks how the
 * runner groups, retries, times out and refuses them. Much of the evidence is log text: the runner
 * writes through keep into lines, and the tests look for whole lines there. Call ids count up from
 * 1 within one runner, so the order of ExecuteTaskList calls in a test decides the ids it must
 * expect.
 */
#include "boot/StartupTaskRunner.h"
#include "support/EngineTest.h"

namespace boot {
namespace {

using testing::Contains;
using testing::HasSubstr;

class StartupRunner : public support::EngineTest {
protected:
    static boot::StartupTaskPtr Make(std::string name, boot::StartupTask::Operation operation,
                                     boot::StartupTask::Options options = {}) {
        return std::make_shared<boot::StartupTask>(std::move(name), std::move(operation), std::move(options));
    }
    // Tries counts the attempts that have already failed. With times = 2 the attempts at 0 and 1
    // fail and the third completes; with times = 3 all three attempts are used up.
    static boot::StartupTask::Operation FailTimes(int times) {
        return [times](Ref<boot::StartupTask> task) { task->Tries() < times ? task->Fail() : task->Complete(); };
    }

    std::vector<std::string> lines;
    // Stands between lines and runner because members are initialised in order of declaration and
    // the runner is built from it.
    boot::StartupTask::Logger keep = [this](const std::string& line) { lines.push_back(line); };
    boot::StartupTaskRunner runner{{{}, keep, keep, keep, "[T]"}};
};

TEST_F(StartupRunner, SingleModeTasksFormListsOfTheirOwn) {
    boot::StartupTaskRunner::Queue queue;
    // Two single tasks give 1 and 1, the two shared neighbours give 2, and the single task after
    // them keeps the last shared one apart: 1, 1, 2, 1, 1. The operations stay empty because
    // nothing is executed.
    for (const bool single : {true, true, false, false, true, false})
        queue.push_back(Make("", {}, {.singleMode = single}));
    std::vector<size_t> sizes;
    while (!queue.empty())
        sizes.push_back(boot::StartupTaskRunner::GetCurrentTasks(queue).size());
    EXPECT_THAT(sizes, testing::ElementsAre(1, 1, 2, 1, 1));
}

TEST_F(StartupRunner, ATaskGetsThreeAttempts) {
    // The batch number counts rounds of attempts, not tasks: Flaky needs a third round although
    // the list holds two tasks.
    EXPECT_TRUE(Await(runner.ExecuteTaskList({Make("Flaky", FailTimes(2)), Make("Fine", FailTimes(0))})));
    EXPECT_THAT(lines, Contains("[T] ExecuteTaskList batch completed callId=1, batch=3, failedCount=0"));

    EXPECT_FALSE(Await(runner.ExecuteTaskList({Make("Broken", FailTimes(3))})));
    EXPECT_THAT(
        lines,
        Contains("[T] ExecuteTaskList terminal failure callId=2, batch=3, failedCount=1, terminalTaskMethods=Broken"));
    EXPECT_EQ(runner.ActiveCallId(), 0);
}

TEST_F(StartupRunner, TimeOutsRunOnGameTimeAndALateReportCompletesTheNextAttempt) {
    const boot::StartupTaskPtr silent = Make("Silent", [](Ref<boot::StartupTask>) {}, {.timeoutSeconds = 1});
    // Started detached so that the test can change the time scale while the list is still waiting.
    const TaskHandle run = StartDetached(Discard(runner.ExecuteTaskList({silent})));
    Time::SetScale(0);
    // Five seconds pass at scale 0 without using up any of the one second allowed.
    Wait(5);
    EXPECT_EQ(silent->Tries(), 0);

    Time::SetScale(1);
    // 1.5 seconds lie between the first timeout at 1 and a second one at 2, so exactly one try is
    // lost and the next attempt is open when Complete arrives.
    Wait(1.5);
    EXPECT_EQ(silent->Tries(), 1);
    EXPECT_THAT(warnings, Contains("[StartupTask] Task 'Silent' timed out after 1 seconds"));
    silent->Complete();
    Step();
    EXPECT_FALSE(run.IsRunning());
}

TEST_F(StartupRunner, AnOperationThatThrowsEndsTheListAndAFourthCallIsRefused) {
    const auto throwing = Make("Throws", [](Ref<boot::StartupTask>) { throw std::runtime_error("no"); });
    // An exception is not treated as a failed try; it comes out of the awaited call itself.
    EXPECT_THROW(Await(runner.ExecuteTaskList({throwing})), std::runtime_error);

    // The throwing call took id 1 and these three take 2 to 4 and never finish. The next call is
    // therefore id 5 at depth 4, and is refused although its task would succeed.
    for (int i = 0; i < 3; ++i)
        runner.Start(Discard(runner.ExecuteTaskList({Make("Waits", [](Ref<boot::StartupTask>) {})})));
    EXPECT_FALSE(Await(runner.ExecuteTaskList({Make("Fine", FailTimes(0))})));
    EXPECT_THAT(lines, Contains(HasSubstr("RE-ENTRY DETECTED callId=5, depth=4")));
}

TEST_F(StartupRunner, AnAttemptLeavesItsTrace) {
    const boot::StartupTaskPtr task =
        Make("Step", FailTimes(1),
             {.name = "Loading", .getActiveCallId = [] { return 7; }, .logDebug = keep, .logWarning = keep});
    // The frame is captured once, so the expected lines also demand that the whole attempt runs
    // within a single frame.
    const auto line = [frame = Time::Frame()](const char* step, const char* state) {
        return fmt::format("StartupTask.{} activeCallId=7, task=Loading, method=Step, {}, frame={}", step, state,
                           frame);
    };
    EXPECT_FALSE(Await(task->Execute()));
    EXPECT_THAT(lines,
                testing::ElementsAre(line("Execute ENTER", "tries=0, done=False, failed=False"),
                                     line("ExecuteTaskInternal", "tries=0"), line("Fail", "tries=1, force=False"),
                                     line("Execute EXIT", "tries=1, result=False, done=False, failed=True")));
}

} // namespace
} // namespace boot
