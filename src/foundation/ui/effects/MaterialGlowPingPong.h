#pragma once

#include "foundation/ui/effects/BaseMaterialEffect.h"

namespace foundation {

/// Makes an image glow and dim without end, also while the game is paused.
class MaterialGlowPingPong : public BaseMaterialEffect {
public:
    void OnCreated() override;

private:
    void StartEffect() override;
    void StopEffectAndReset() override;

    std::string glowAttributeName = "_Glow";
    float minGlow = 0;
    float maxGlow = 1;
    /// The seconds of one way.
    float cycleDuration = 2;
    Ease glowEaseType = Ease::InOutSine;
    FIELDS(glowAttributeName, minGlow, maxGlow, cycleDuration, glowEaseType)

    Tween glowTween;
};

} // namespace foundation
