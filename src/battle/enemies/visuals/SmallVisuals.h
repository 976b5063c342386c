#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Animator;
class LineRenderer;
class ParticleSystem;
} // namespace engine

namespace battle {

/// Spare: sets off the shake that its animator holds.
class CameraShake : public Component {
public:
    void ShakeCamera();

private:
    Ref<Animator> CamerShakeAnimator;
    FIELDS(CamerShakeAnimator)
};

/// Spare: now and then shows one of its children, leaning away from the middle of the board.
class MountainRandomizer : public Component {
public:
    void Init(Vec3 position);

private:
    /// Despite its name, the chance that a child is shown.
    float disableChance = 0;
    FIELDS(disableChance)
};

/// Spare: lets the particles that run along a line live just long enough to cover it.
class ScaleFixer : public Component {
public:
    void OnFrame() override;

private:
    Ref<LineRenderer> lineRenderer;
    Ref<ParticleSystem> effect;
    FIELDS(lineRenderer, effect)
};

} // namespace battle
