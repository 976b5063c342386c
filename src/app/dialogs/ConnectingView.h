#pragma once

#include "foundation/Prelude.h"

namespace app {

/// A waiting indicator: a picture that spins while it is shown.
class ConnectingView : public Component {
public:
    void OnFrame() override;
    void OnDisabled() override;

private:
    Ref<Transform> loadingImage;
    /// Degrees a second, clockwise.
    float rotationSpeed = 180;
    /// For overlays that are up while the game stands still.
    bool useRealTime = false;
    FIELDS(loadingImage, rotationSpeed, useRealTime)
};

} // namespace app
