#include "devtools/console/FrameOverlay.h"

#include "engine/ui/Text.h"

namespace devtools {

REGISTER_COMPONENT(FrameOverlay)

void FrameOverlay::OnFrame() {
    ++frameCount;
    elapsedTime += Time::RealDelta();
    if (elapsedTime < updateInterval) return;

    fpsCounter->SetText(fmt::format("FPS {:.0f}\n{:.1f}ms", frameCount / elapsedTime, elapsedTime / frameCount * 1000));
    frameCount = 0;
    elapsedTime = 0;
}

} // namespace devtools
