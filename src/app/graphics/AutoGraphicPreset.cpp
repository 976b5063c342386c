/*
 * Rates the device by adding points for memory, processor and graphics abilities, and turns the
 * sum into a preset. Assess works only from the snapshot it is given, while CaptureHardware fills
 * one from the platform layer. A high sum alone is not enough for Quality, as reported memory must
 * also reach both minimums. The snapshot travels with the result, which lets ToString print the
 * inputs beside the score.
 */
#include "app/graphics/AutoGraphicPreset.h"

#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "foundation/text/BoolText.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

#include <algorithm>

namespace app {

std::string GraphicsHardwareAssessment::ToString() const {
    return fmt::format("preset={}, score={}, RAM={}MB, GPU memory={}MB, CPU cores={}, CPU frequency={}MHz, "
                       "shader level={}, max texture={}, compute shaders={}, GPU={}",
                       EnumName(Preset), Score, Hardware.SystemMemoryMb, Hardware.GraphicsMemoryMb,
                       Hardware.ProcessorCount, Hardware.ProcessorFrequencyMhz, Hardware.GraphicsShaderLevel,
                       Hardware.MaxTextureSize, BoolText(Hardware.SupportsComputeShaders), Hardware.GraphicsDeviceName);
}

namespace AutoGraphicPreset {
namespace {

constexpr int kSoftwareRendererPenalty = 10;

struct Band {
    int from;
    int points;
};

/// The points of the highest band that the value reaches.
int PointsFor(int value, int unreported, std::initializer_list<Band> bands) {
    // Bands must come in rising order, since the last one reached wins. With the system memory
    // bands, 6000 reaches 1, 3500 and 5500 and gives 2, while 0 reaches none and keeps the
    // unreported points, here -1.
    int points = unreported;
    for (const Band& band : bands) {
        if (value >= band.from) points = band.points;
    }
    return points;
}

int ScoreSystemMemory(int megabytes) {
    return PointsFor(megabytes, -1, {{1, -4}, {MinimumQualityRamMb, 0}, {5500, 2}, {7500, 3}});
}

int ScoreGraphicsMemory(int megabytes) {
    return PointsFor(megabytes, -1, {{1, -4}, {MinimumQualityGraphicsMemoryMb, -1}, {2500, 1}, {4000, 2}});
}

int ScoreProcessor(const GraphicsHardwareSnapshot& hardware) {
    // An unknown core count costs a point, an unknown frequency none.
    return PointsFor(hardware.ProcessorCount, -1, {{1, -2}, {5, 0}, {8, 1}}) +
           PointsFor(hardware.ProcessorFrequencyMhz, 0, {{1, -1}, {1600, 0}, {2400, 1}});
}

int ScoreGraphicsCapabilities(const GraphicsHardwareSnapshot& hardware) {
    return (hardware.SupportsComputeShaders ? 1 : -2) +
           PointsFor(hardware.GraphicsShaderLevel, -1, {{1, -2}, {45, 0}, {50, 1}}) +
           PointsFor(hardware.MaxTextureSize, 0, {{1, -1}, {4096, 0}, {8192, 1}});
}

bool LooksLikeSoftwareRenderer(const std::string& deviceName) {
    const std::string name = ToLower(deviceName);
    return std::ranges::any_of(std::array{"swiftshader", "llvmpipe", "software"},
                               [&](const char* word) { return Contains(name, word); });
}

bool MeetsMinimum(int megabytes, int minimum) {
    // An unreported size passes, as it has already cost a point in the score.
    return megabytes <= 0 || megabytes >= minimum;
}

} // namespace

GraphicsHardwareSnapshot CaptureHardware() {
    const platform::DeviceInfo& device = *Device().device;
    return {.SystemMemoryMb = device.systemMemoryMb,
            .GraphicsMemoryMb = device.graphicsMemoryMb,
            .ProcessorCount = device.processorCount,
            .ProcessorFrequencyMhz = device.processorFrequencyMhz,
            .GraphicsShaderLevel = device.graphicsShaderLevel,
            .MaxTextureSize = device.maxTextureSize,
            .SupportsComputeShaders = device.supportsComputeShaders,
            .GraphicsDeviceName = device.graphicsDeviceName};
}

GraphicsHardwareAssessment Assess(const GraphicsHardwareSnapshot& hardware) {
    int score = ScoreSystemMemory(hardware.SystemMemoryMb) + ScoreGraphicsMemory(hardware.GraphicsMemoryMb) +
                ScoreProcessor(hardware) + ScoreGraphicsCapabilities(hardware) + hardware.PlatformCapabilityScore;
    // A captured snapshot leaves PlatformCapabilityScore at 0 and can score at most 3 + 2 + 2 + 3
    // = 10, so the penalty brings a software renderer to 0 or less, under the threshold of 4.
    if (LooksLikeSoftwareRenderer(hardware.GraphicsDeviceName)) score -= kSoftwareRendererPenalty;

    // The minimums can decide by themselves: 1000 MB of graphics memory gives -4 and top marks
    // elsewhere give 8, so the sum of 4 reaches the threshold, yet 1000 is under 1500 and the
    // result is Performance.
    const bool quality = score >= QualityScoreThreshold && MeetsMinimum(hardware.SystemMemoryMb, MinimumQualityRamMb) &&
                         MeetsMinimum(hardware.GraphicsMemoryMb, MinimumQualityGraphicsMemoryMb);
    return {quality ? GraphicsPreset::Quality : GraphicsPreset::Performance, score, hardware};
}

GraphicsHardwareAssessment AssessCurrentDevice() {
    return Assess(CaptureHardware());
}

} // namespace AutoGraphicPreset
} // namespace app
