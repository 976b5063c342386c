#pragma once

#include "boot/StartupQueue.h"

namespace app {
class PrivacyPolicyPopUp;
class SplashView;
} // namespace app

namespace boot {

/// Finishes the start-up behind the splash: consent, texts, clock, season pass, ads and sign-in, whose answer opens the
/// menu or the tutorial. It outlives its scene, so that the clock's retries can go on.
class Preload : public Component {
public:
    static constexpr const char* StackDebugPrefix = "[STACK_DEBUG]";

    /// Drops the live instance, so that the next loading scene runs its queue again.
    static void PrepareForReload();
    /// 0 when no list is running.
    static int GetActiveExecuteTaskListCallId();

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

    float Progress() const { return _totalTasks == 0 ? 0 : float(_completedTasks) / float(_totalTasks); }
    bool Done() const { return _tasks && _tasks->Size() == 0; }

private:
    void QueueBootTasks();
    void QueueLoadingTasks();
    Task<> StartExecution();
    Task<bool> ExecuteTask(StartupTaskPtr task);
    void ShowPreloadSplashIfNeeded();
    void WaitForPrivacyPolicyConfirmation(Ref<StartupTask> task);
    Task<> GetTimeData(Ref<StartupTask> task);
    void LoadNextScene();

    OptionalRef<SplashView> splashView;
    OptionalRef<PrivacyPolicyPopUp> privacyPolicyPopUp;
    FIELDS(splashView, privacyPolicyPopUp)

    std::unique_ptr<StartupQueue> _tasks;
    int _totalTasks = 0;
    int _completedTasks = 0;
    bool _hasLoggedSplashStart = false;
};

} // namespace boot
