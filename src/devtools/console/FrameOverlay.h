#pragma once

#include "devtools/Prelude.h"

namespace engine {
class Text;
}

namespace devtools {

/// Shows the frame rate and the mean frame time.
class FrameOverlay : public Component {
public:
    void OnFrame() override;

private:
    Ref<Text> fpsCounter;
    float updateInterval = 1;
    FIELDS(fpsCounter, updateInterval)

    int frameCount = 0;
    double elapsedTime = 0;
};

} // namespace devtools
