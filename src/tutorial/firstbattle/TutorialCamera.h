#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "tutorial/firstbattle/TutorialCameraCompositionConfig.h"

namespace tutorial {

/// Frames what each step teaches. A step has one composition, and may lay a supplemental one over it.
class TutorialCamera : public Component {
public:
    /// The first tower, which a composition can name as its target.
    Ref<Transform> machineGun;

    const TutorialCameraCompositionConfig& Config() const { return *tutorialCameraCompositionConfig; }

    /// Chooses the step's composition without applying it.
    void EnterStep(TutorialSteps step) { _activeTutorialCameraComposition = {Config().GetComposition(step), {}}; }
    void ApplyActiveTutorialCameraComposition(Ref<Transform> stepTarget) {
        Apply(_activeTutorialCameraComposition, stepTarget);
    }
    void ExitStep(bool restoreCamera) { Leave(_activeTutorialCameraComposition, restoreCamera); }

    void ApplySupplementalCameraComposition(const TutorialCameraCompositionSettings& settings, Ref<Transform> target);
    void ExitSupplementalCameraComposition(bool restoreCamera) {
        Leave(_activeSupplementalCameraComposition, restoreCamera);
    }

    void ZoomOutOnceForExtraFieldSelection() const;
    /// Moves to what the player is to drag, once he has let go of the screen and it is not in sight.
    void BringIntoView(Vec3 point) const;

private:
    struct Framing {
        TutorialCameraCompositionSettings settings;
        /// The pose to go back to, if the settings ask for that.
        std::optional<battle::CameraCompositionSnapshot> snapshot;
    };

    void Apply(Framing& framing, Ref<Transform> stepTarget) const;
    static void Leave(Framing& framing, bool restoreCamera);
    Ref<Transform> FindTarget(TutorialCameraTargetSource source, Ref<Transform> stepTarget) const;

    Asset<TutorialCameraCompositionConfig> tutorialCameraCompositionConfig;
    FIELDS(tutorialCameraCompositionConfig)

    Framing _activeTutorialCameraComposition;
    Framing _activeSupplementalCameraComposition;
};

} // namespace tutorial
