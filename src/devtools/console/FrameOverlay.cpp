#include "devtools/console/FrameOverlay.h"

#include "engine/FrameTimings.h"
#include "engine/ui/Text.h"

namespace devtools {

REGISTER_COMPONENT(FrameOverlay)

void FrameOverlay::OnFrame() {
    ++_frameCount;
    _elapsedTime += Time::RealDelta();
    if (const std::optional<FrameTiming> timing = FrameTimings::Capture()) {
        _cpuMsPeak = std::max(_cpuMsPeak, timing->cpuMs);
        _gpuMsPeak = std::max(_gpuMsPeak, timing->gpuMs);
        ++_timingSamples;
    }
    if (_elapsedTime < _updateInterval) return;
    fpsCounter->SetText(Summary());
    _frameCount = _timingSamples = 0;
    _elapsedTime = _cpuMsPeak = _gpuMsPeak = 0;
}

std::string FrameOverlay::Summary() const {
    const int rate = RoundToInt(_frameCount / _elapsedTime);
    if (_timingSamples == 0) return fmt::format("FPS {}\n{:.1f}ms", rate, _elapsedTime / _frameCount * 1000);
    return fmt::format("FPS {}\nCPU peak {:.1f}ms\nGPU peak {:.1f}ms", rate, _cpuMsPeak, _gpuMsPeak);
}

} // namespace devtools
