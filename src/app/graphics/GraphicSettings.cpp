/*
 * Keeps the graphics mode and preset in use and turns them into a render resolution.
 * InitializeAndApply, SetUserPreset and SetAutoMode go through ApplyMode, which resolves the mode
 * to a preset, records both and sets the renderer. The two setters then save the mode, not the
 * preset, so an automatic choice is stored as Auto and can be assessed anew when it is loaded.
 */
#include "app/graphics/GraphicSettings.h"

#include "engine/Application.h"
#include "engine/render/Renderer.h"
#include "platform/Platform.h"

namespace app::GraphicSettings {
namespace {

struct State {
    bool initialized = false;
    GraphicsPresetMode mode = GraphicsPresetMode::Auto;
    GraphicsPreset preset = GraphicsPreset::Quality;
    std::optional<GraphicsHardwareAssessment> assessment;
};
RunState<State> state;

void ValidatePreset(GraphicsPreset preset) {
    if (preset != GraphicsPreset::Performance && preset != GraphicsPreset::Quality) {
        throw std::out_of_range("preset: Unsupported graphics preset.");
    }
}

GraphicsPreset ResolvePreset(GraphicsPresetMode mode) {
    // Cleared first, so LastAutoAssessment is empty whenever the preset was chosen by hand.
    state->assessment.reset();
    if (mode == GraphicsPresetMode::Quality) return GraphicsPreset::Quality;
    if (mode == GraphicsPresetMode::Performance) return GraphicsPreset::Performance;
    state->assessment = AutoGraphicPreset::AssessCurrentDevice();
    Log::Info(fmt::format("Automatic graphics assessment: {}", state->assessment->ToString()));
    return state->assessment->Preset;
}

void ApplyResolution(GraphicsPreset preset) {
    const int lowerAxis = preset == GraphicsPreset::Performance ? PerformanceLowerAxis : QualityLowerAxis;
    const platform::PixelSize native = Device().window->Size();
    // Used for the log line only; the renderer gets lowerAxis for both sides.
    const platform::PixelSize target = CalculateTargetResolution(native, lowerAxis);
    const auto previous = Renderer::RenderResolution();
    // The renderer keeps the window's shape and holds to the shorter side, also when the window grows later.
    Renderer::SetRenderResolution(lowerAxis, lowerAxis);

    Log::Info(fmt::format("Graphic settings applied: mode={}, preset={}, native={}x{}, previous rendering={}x{}, "
                          "requested rendering={}x{}",
                          EnumName(state->mode), EnumName(preset), native.width, native.height, previous.x, previous.y,
                          target.width, target.height));
}

void ApplyMode(GraphicsPresetMode mode) {
    // Set before ApplyResolution, which reads the mode from the state for its log line.
    state->mode = mode;
    state->preset = ResolvePreset(mode);
    state->initialized = true;
    ApplyResolution(state->preset);
}

} // namespace

GraphicsPreset InitializeAndApply() {
    // A setter that ran earlier also counts as initialised, so its choice is not overwritten by
    // the stored one.
    if (!state->initialized) ApplyMode(GraphicsPresetPreferences::LoadOrMigrate());
    return state->preset;
}

void SetUserPreset(GraphicsPreset preset) {
    // Checked before anything changes; past this point a value other than Quality would be taken
    // as Performance.
    ValidatePreset(preset);
    ApplyMode(preset == GraphicsPreset::Quality ? GraphicsPresetMode::Quality : GraphicsPresetMode::Performance);
    GraphicsPresetPreferences::Save(state->mode);
}

GraphicsPreset SetAutoMode() {
    ApplyMode(GraphicsPresetMode::Auto);
    GraphicsPresetPreferences::Save(state->mode);
    return state->preset;
}

GraphicsPresetMode CurrentMode() {
    return state->mode;
}

GraphicsPreset CurrentPreset() {
    return state->preset;
}

const std::optional<GraphicsHardwareAssessment>& LastAutoAssessment() {
    return state->assessment;
}

platform::PixelSize CalculateTargetResolution(platform::PixelSize base, int lowerAxis) {
    const auto [shortSide, longSide] = std::minmax(base.width, base.height);
    // Never scales up: a window whose shorter side is already at or below lowerAxis keeps its
    // size.
    if (lowerAxis >= shortSide) return base;
    // Keeps the shape: 1080x2400 with a lowerAxis of 720 gives 720 / 1080 * 2400 = 1600, so
    // 720x1600, and 2400x1080 gives 1600x720.
    const int longer =
        RoundToInt(static_cast<float>(lowerAxis) / static_cast<float>(shortSide) * static_cast<float>(longSide));
    if (base.width < base.height) return {lowerAxis, longer};
    return {longer, lowerAxis};
}

void DisableVSync() {
    Device().window->SetVerticalSync(false);
}

void ResetStaticState() {
    *state = {};
}

} // namespace app::GraphicSettings
