#pragma once

#include "app/graphics/AutoGraphicPreset.h"
#include "app/graphics/GraphicsPresetPreferences.h"
#include "platform/Window.h"

/// Holds the graphics preset of this run and applies its render resolution.
namespace app::GraphicSettings {

constexpr int PerformanceLowerAxis = 720;
constexpr int QualityLowerAxis = 1080;

/// Only the first call of a run reads the preference and assesses the hardware.
GraphicsPreset InitializeAndApply();
void SetUserPreset(GraphicsPreset preset);
GraphicsPreset SetAutoMode();

GraphicsPresetMode CurrentMode();
GraphicsPreset CurrentPreset();
const std::optional<GraphicsHardwareAssessment>& LastAutoAssessment();

/// The size of the same shape whose shorter side is `lowerAxis`; a size that is no larger stays as it is.
platform::PixelSize CalculateTargetResolution(platform::PixelSize base, int lowerAxis);
/// Leaves the pace to the target frame rate alone.
void DisableVSync();
void ResetStaticState();

} // namespace app::GraphicSettings
