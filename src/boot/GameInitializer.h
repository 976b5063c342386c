#pragma once

#include "foundation/Prelude.h"

namespace boot {

/// Sees to it that the app-wide systems have been started: anew in every loading scene, and in a menu or battle that
/// was reached without one.
class GameInitializer : public Component {
public:
    void OnCreated() override;
    void OnFirstFrame() override;

    bool IsInitialized() const { return isInitialized; }

private:
    void OnSceneChanged();
    void InitAfterAppdata();

    bool isInitialized = false;
    int handledSceneLoad = -1;
};

} // namespace boot
