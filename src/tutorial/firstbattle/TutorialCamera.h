#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "tutorial/firstbattle/TutorialCameraCompositionConfig.h"

namespace battle {
class CameraController;
}

namespace tutorial {

class TutorialHand;

/// Frames what each step teaches. A step has one composition, and may lay a supplemental one over it. Whatever the
/// player does to the view, what the hand shows on the board comes back into it.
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

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Framing {
        TutorialCameraCompositionSettings settings;
        /// The pose to go back to, if the settings ask for that.
        std::optional<battle::CameraCompositionSnapshot> snapshot;
    };

    /// No finger is on the screen, and no framing is under way.
    bool HasComeToRest(const battle::CameraController& camera);
    void Apply(Framing& framing, Ref<Transform> stepTarget) const;
    static void Leave(Framing& framing, bool restoreCamera);
    Ref<Transform> FindTarget(TutorialCameraTargetSource source, Ref<Transform> stepTarget) const;

    Asset<TutorialCameraCompositionConfig> tutorialCameraCompositionConfig;
    FIELDS(tutorialCameraCompositionConfig)

    Framing _activeTutorialCameraComposition;
    Framing _activeSupplementalCameraComposition;
    Ref<TutorialHand> hand;
    battle::CameraCompositionSnapshot lastPose;
    /// The real time of the last touch or movement.
    double lastStir = 0;
};

} // namespace tutorial
