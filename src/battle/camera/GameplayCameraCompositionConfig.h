#pragma once

#include "battle/camera/CameraComposition.h"
#include "foundation/Prelude.h"

namespace battle {

class CameraController;

ENUM(GameplayCameraCompositionEvent, InitialMainHall = 0, SelectedTurret = 1, SelectedExtraRange = 2, WavePreview = 3,
     WaveIndicator = 4, AutomaticPlacement = 5, ExtraFieldPlacement = 6)

ENUM(GameplayCameraTargetSource, RuntimeTarget = 0, MainHall = 1)

/// How the camera frames one situation.
struct GameplayCameraCompositionSettings {
    bool enabled = false;
    CameraCompositionMode mode = CameraCompositionMode::FocusPoint;
    GameplayCameraTargetSource targetSource = GameplayCameraTargetSource::RuntimeTarget;
    /// Jump to the position, and animate only the size.
    bool moveInstantly = false;
    Vec3 targetOffset{0};
    Vec2 configuredViewportDirection{0};
    bool useRuntimeViewportDirection = false;
    float wholeMapViewportPadding = 0.1f;
    /// See `CameraComposition::widensToFit`.
    bool wholeMapWidensToFit = false;
    Vec3 cameraPosition{0};
    Vec3 cameraEulerAngles{55, -45, 0};
    bool overrideOrthographicSize = false;
    float orthographicSize = 6.5f;
    bool overrideStartingOrthographicSize = false;
    float startingOrthographicSize = 25;
    float duration = 1.75f;
    Ease ease = Ease::OutExpo;
    FIELDS(enabled, mode, targetSource, moveInstantly, targetOffset, configuredViewportDirection,
           useRuntimeViewportDirection, wholeMapViewportPadding, wholeMapWidensToFit, cameraPosition, cameraEulerAngles,
           overrideOrthographicSize, orthographicSize, overrideStartingOrthographicSize, startingOrthographicSize,
           duration, ease)

    bool ControlsOrthographicSize() const;
    std::optional<float> StartingOrthographicSize() const;
    CameraTransition Transition() const { return CameraTransition::Tween(duration, ease); }
    CameraComposition CreateComposition(Vec3 runtimeTarget, std::optional<Vec2> runtimeDirection) const;
};

/// The framing of each situation of a battle.
struct GameplayCameraCompositionConfig {
    GameplayCameraCompositionSettings initialMainHall, selectedTurret, selectedExtraRange, wavePreview, waveIndicator,
        automaticPlacement, extraFieldPlacement;
    FIELDS(initialMainHall, selectedTurret, selectedExtraRange, wavePreview, waveIndicator, automaticPlacement,
           extraFieldPlacement)

    const GameplayCameraCompositionSettings* GetComposition(GameplayCameraCompositionEvent event) const;
    /// False when the situation leaves the camera alone.
    bool Apply(Ref<CameraController> camera, GameplayCameraCompositionEvent event, Vec3 runtimeTarget,
               std::optional<Vec2> runtimeDirection = {}) const;
};

} // namespace battle
