/*
 * Holds the camera data of the first battle. Each set of settings says what to aim at, how to
 * frame it, how long the move takes and whether to undo it later; the config gathers these sets
 * with the opening pose. `TutorialCamera` finds the target's position and passes it to
 * `CreateComposition`, which reads just the fields that the chosen mode needs.
 */
#pragma once

#include "battle/camera/CameraComposition.h"
#include "tutorial/firstbattle/TutorialSteps.h"

namespace tutorial {

ENUM(TutorialCameraTargetSource, FixedWorldPosition = 0, StepTarget = 1, MainHall = 2, CurrentPlacingItem = 3,
     MachineGun = 4, WholeMap = 5)

/// How the camera frames one moment of the first battle.
struct TutorialCameraCompositionSettings {
    // Off by default, so a set that nobody filled in leaves the camera alone.
    bool enabled = false;
    battle::CameraCompositionMode mode = battle::CameraCompositionMode::FocusPoint;
    TutorialCameraTargetSource targetSource = TutorialCameraTargetSource::FixedWorldPosition;
    /// Also stands in for a source whose object is missing.
    Vec3 fixedWorldPosition{0};
    // Read by the directional focus alone.
    Vec2 viewportDirection{0};
    float wholeMapViewportPadding = 0.1f;
    // This and the angles count for an exact pose, which ignores the target.
    Vec3 cameraPosition{0};
    Vec3 cameraEulerAngles{55, -45, 0};
    // While this is off, the composition is given no size, except for an exact pose.
    bool overrideOrthographicSize = false;
    float orthographicSize = 6.5f;
    float duration = 0.5f;
    Ease ease = Ease::InOutCubic;
    // Makes `Apply` take a snapshot. Without one, leaving the step keeps the camera where it is,
    // even if a return is asked for.
    bool restoreOnExit = false;
    FIELDS(enabled, mode, targetSource, fixedWorldPosition, viewportDirection, wholeMapViewportPadding, cameraPosition,
           cameraEulerAngles, overrideOrthographicSize, orthographicSize, duration, ease, restoreOnExit)

    battle::CameraTransition Transition() const { return battle::CameraTransition::Tween(duration, ease); }
    battle::CameraComposition CreateComposition(Vec3 target) const;
};

/// The first battle's opening pose, and the framing of each of its steps.
struct TutorialCameraCompositionConfig {
    Vec3 placementCameraPosition{5.220677f, 4.820012f, 0.6368964f};
    Vec3 placementCameraEulerAngles{55, -45, 0};
    float placementCameraOrthographicSize = 6.5f;
    // Added to the size at the time of the call, not a size of its own.
    float extraFieldSelectionZoomOutAmount = 0.75f;
    // `machineGunClicked`, `secondTurretPlacement` and `pathClicked` belong to no step value, so
    // `GetComposition` does not return them; a caller takes them from the config directly.
    TutorialCameraCompositionSettings machineGun, machineGunClicked, secondTurretPlacement, waveStart, makePath,
        pathClicked, extraField, upgradeTurret, useBombOnBoss;
    FIELDS(placementCameraPosition, placementCameraEulerAngles, placementCameraOrthographicSize,
           extraFieldSelectionZoomOutAmount, machineGun, machineGunClicked, secondTurretPlacement, waveStart, makePath,
           pathClicked, extraField, upgradeTurret, useBombOnBoss)

    /// A disabled one for `None`.
    TutorialCameraCompositionSettings GetComposition(TutorialSteps step) const;
    battle::CameraCompositionSnapshot GetPlacementCameraOverride() const;
};

} // namespace tutorial
