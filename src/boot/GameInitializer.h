#pragma once

#include "foundation/Prelude.h"

namespace boot {

/// Says who answers what the lower folders only report, and sees to it that the app-wide systems have been started:
/// anew in every loading scene, and in a menu or battle that was reached without one. It also tells the save whenever
/// the right time is known.
class GameInitializer : public Component {
public:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

    bool IsInitialized() const { return isInitialized; }

private:
    void OnSceneChanged();
    void InitAfterAppdata();

    bool isInitialized = false;
    int handledSceneLoad = -1;
};

} // namespace boot
