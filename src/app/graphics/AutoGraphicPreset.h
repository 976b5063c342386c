#pragma once

#include "foundation/Prelude.h"

namespace app {

ENUM(GraphicsPreset, Performance = 1, Quality = 2)

/// What the device reports about itself; a number that it does not report is 0.
struct GraphicsHardwareSnapshot {
    int SystemMemoryMb = 0;
    int GraphicsMemoryMb = 0;
    int ProcessorCount = 0;
    int ProcessorFrequencyMhz = 0;
    int GraphicsShaderLevel = 0;
    int MaxTextureSize = 0;
    bool SupportsComputeShaders = false;
    std::string GraphicsDeviceName = {};
    int PlatformCapabilityScore = 0;
};

struct GraphicsHardwareAssessment {
    GraphicsPreset Preset = GraphicsPreset::Performance;
    int Score = 0;
    GraphicsHardwareSnapshot Hardware;

    std::string ToString() const;
};

/// Scores the hardware, to pick a preset for a player who has not chosen one.
namespace AutoGraphicPreset {

constexpr int QualityScoreThreshold = 4;
constexpr int MinimumQualityRamMb = 3500;
constexpr int MinimumQualityGraphicsMemoryMb = 1500;

GraphicsHardwareSnapshot CaptureHardware();
GraphicsHardwareAssessment Assess(const GraphicsHardwareSnapshot& hardware);
GraphicsHardwareAssessment AssessCurrentDevice();

} // namespace AutoGraphicPreset
} // namespace app
