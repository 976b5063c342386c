#pragma once

#include "devtools/Prelude.h"

namespace engine {
class Text;
}

namespace devtools {

/// Shows the frame rate, with the worst frame's times where frames are timed and else with the mean frame time.
class FrameOverlay : public Component {
public:
    void OnFrame() override;

private:
    std::string Summary() const;

    Ref<Text> fpsCounter;
    float _updateInterval = 1;
    FIELDS(fpsCounter, _updateInterval)

    int _frameCount = 0;
    double _elapsedTime = 0;
    double _cpuMsPeak = 0;
    double _gpuMsPeak = 0;
    int _timingSamples = 0;
};

} // namespace devtools
