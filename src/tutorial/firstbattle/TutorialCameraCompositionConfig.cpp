/*
 * Translates the tutorial's camera settings into what the battle camera understands: one method
 * builds a composition from a set of settings, the others pick the settings of a step and the
 * placement pose.
 */
#include "tutorial/firstbattle/TutorialCameraCompositionConfig.h"

namespace tutorial {

using battle::CameraComposition;

// The whole map comes first, whether the source or the mode names it, so a whole-map source wins
// even over an exact pose. A focus point is what remains when no other case matches.
CameraComposition TutorialCameraCompositionSettings::CreateComposition(Vec3 target) const {
    using Mode = battle::CameraCompositionMode;
    const std::optional<float> size = overrideOrthographicSize ? std::optional(orthographicSize) : std::nullopt;
    if (targetSource == TutorialCameraTargetSource::WholeMap || mode == Mode::WholeMap)
        return CameraComposition::WholeMap(size, wholeMapViewportPadding);
    if (mode == Mode::DirectionalFocus) return CameraComposition::DirectionalFocus(target, viewportDirection, size);
    // An exact pose takes the configured size even when the override is off, since a pose needs
    // one.
    if (mode == Mode::ExactPose)
        return CameraComposition::ExactPose(cameraPosition, cameraEulerAngles, orthographicSize);
    return CameraComposition::FocusPoint(target, size);
}

TutorialCameraCompositionSettings TutorialCameraCompositionConfig::GetComposition(TutorialSteps step) const {
    switch (step) {
    case TutorialSteps::MachineGun:
        return machineGun;
    case TutorialSteps::WaveStart:
        return waveStart;
    case TutorialSteps::MakePath:
        return makePath;
    case TutorialSteps::ExtraField:
        return extraField;
    case TutorialSteps::UpgradeTurret:
        return upgradeTurret;
    case TutorialSteps::UseBombOnBoss:
        return useBombOnBoss;
    case TutorialSteps::None:
        break;
    }
    return {};
}

battle::CameraCompositionSnapshot TutorialCameraCompositionConfig::GetPlacementCameraOverride() const {
    return {placementCameraPosition, placementCameraEulerAngles, placementCameraOrthographicSize};
}

} // namespace tutorial
