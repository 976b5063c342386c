#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace battle {

/// An endless bounce in scale, for a control that wants attention.
class UIPulseScale : public Component {
public:
    /// Starts the bounce, or resumes a paused one.
    void PlayAnimation();
    void PauseAnimation();
    void StopAnimation(bool resetScale);
    bool IsPlaying() const { return _pulseSequence.IsAlive() && !paused; }

    void OnBound() override;
    void OnEnabled() override;
    void OnDisabled() override { StopAnimation(true); }

private:
    float minScaleMultiplier = 0.9f;
    float maxScaleMultiplier = 1.1f;
    float fallDuration = 0.24f;
    float groundContactDuration = 0.035f;
    float reboundDuration = 0.32f;
    float topPauseDuration = 0.12f;
    bool playOnEnable = true;
    bool useUnscaledTime = true;
    FIELDS(minScaleMultiplier, maxScaleMultiplier, fallDuration, groundContactDuration, reboundDuration,
           topPauseDuration, playOnEnable, useUnscaledTime)

    Sequence _pulseSequence;
    bool paused = false;
    std::optional<Vec3> _initialScale;
};

} // namespace battle
