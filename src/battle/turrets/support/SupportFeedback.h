/*
 * Declares the component that turns the controller's target list into visuals. It holds one Link
 * per line drawn, and lines is the record against which every new target list is compared; the
 * parts in the tier lists are picked by the owner's view tier.
 */
#pragma once

#include "battle/turrets/support/SupportBuffController.h"
#include "engine/tween/Tween.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
} // namespace engine

namespace battle {

/// Shows what a support tower's buff controller does: a line to each buffed tower, and sparks, a pulse and spinning
/// rings while there is one.
class SupportFeedback : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    struct Link {
        Ref<IBuffable> target;
        // The target's own transform, kept so that Lay can read its position each frame without
        // casting the target again.
        Ref<Transform> end;
        Ref<LineRenderer> line;
    };

    void HandleTargetsChanged(const SupportBuffController::Targets& targets);
    void ShowCurrentTargets();
    void ApplyTargets(const SupportBuffController::Targets& targets);
    void ReconcileLines(const SupportBuffController::Targets& targets);
    void CreateLine(Ref<IBuffable> target);
    void Lay(const Link& link) const;
    void PlayPresentation();
    void StopPulse();

    Ref<TurretSupport> owner;
    Ref<SupportBuffController> buffController;
    std::vector<Ref<Transform>> rotationRingsA, rotationRingsB, rotationCores, bodyParts;
    Prefab lineRendererTemplate;
    OptionalRef<ParticleSystem> buffParticle;
    Ref<Transform> connectionOrigin;
    Vec3 lineTargetOffset{0, 0.4f, 0};
    float rotationSpeed = 300;
    FIELDS(owner, buffController, rotationRingsA, rotationRingsB, rotationCores, bodyParts, lineRendererTemplate,
           buffParticle, connectionOrigin, lineTargetOffset, rotationSpeed)

    std::vector<Link> lines;
    Tween bodySequence;
    // Size of the list applied last. Only a longer list from TargetsChanged plays the connection
    // sound.
    size_t previousTargetCount = 0;
};

} // namespace battle
