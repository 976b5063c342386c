#pragma once

#include "boot/StartupQueue.h"

namespace boot {

/// The boot scene's component. It builds the services, loads the save, and opens the loading scene, or the tutorial
/// for a player who has not passed it.
class InitApp : public Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Task<> Boot();
    void QueueTasks();
    void LoadNextScene();

    StartupQueue _tasks{"", {.debugPrefix = "[STARTUP_TASK]"}};
};

} // namespace boot
