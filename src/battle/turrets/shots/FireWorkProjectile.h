#pragma once

#include "battle/damage/shots/BaseProjectile.h"
#include "engine/tween/Sequence.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// A display rocket that is part of its tower: it curves up to a target, bursts, and grows back at its resting place.
class FireWorkProjectile : public BaseProjectile {
public:
    void SetTarget(Ref<Transform> value) { target = value; }
    void Action() override { Launch(1); }
    /// -1 bends the curve the other way. Ignored while the last launch still runs.
    void Launch(float curveDirection);

    void OnFirstFrame() override;
    void OnDisabled() override;

private:
    void Fly(Vec3 bend, Vec3 end, float t);
    void Burst();
    void Rest();

    float speed = 1;
    float curveModifier = 2;
    float scaleOutDuration = 0.12f;
    float scaleInDuration = 0.24f;
    Ease scaleOutEase = Ease::InCubic;
    Ease scaleInEase = Ease::OutCubic;
    FIELDS(speed, curveModifier, scaleOutDuration, scaleInDuration, scaleOutEase, scaleInEase)

    Vec3 startPosition{0};
    Quat startRotation = kNoRotation;
    Ref<Transform> target;
    Sequence moveTween;
    Ref<ParticleSystem> explosionParticle;
};

} // namespace battle
