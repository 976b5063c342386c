#pragma once

#include <optional>

namespace engine {

struct FrameTiming {
    /// Running the frame and issuing its drawing.
    double cpuMs = 0;
    /// From the first drawing call until the device has finished.
    double gpuMs = 0;
};

/// What frames cost by the machine's clock. Timing a frame means waiting for the device, so it is done only on request.
class FrameTimings {
public:
    /// Asks that this frame be timed, and gives the last one's times if it was. Under a virtual clock none ever is.
    static std::optional<FrameTiming> Capture();

    // The frame loop's side.
    static bool IsWanted();
    static void Report(FrameTiming timing);
};

} // namespace engine
