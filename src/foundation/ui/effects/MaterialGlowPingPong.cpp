/*
 * Moves one float property of the image back and forth between two values with an endless tween. A
 * start first stops the tween before it, and a stop leaves the property at `minGlow`.
 */
#include "foundation/ui/effects/MaterialGlowPingPong.h"

namespace foundation {

REGISTER_COMPONENT(MaterialGlowPingPong)

void MaterialGlowPingPong::OnCreated() {
    BaseMaterialEffect::OnCreated();
    RequireProperty(glowAttributeName);
}

void MaterialGlowPingPong::StartEffect() {
    StopEffectAndReset();
    glowTween = Loop(cycleDuration, glowEaseType, CycleMode::Yoyo,
                     [this](float u) { SetMaterialFloat(glowAttributeName, LerpUnclamped(minGlow, maxGlow, u)); });
}

void MaterialGlowPingPong::StopEffectAndReset() {
    glowTween.Stop();
    SetMaterialFloat(glowAttributeName, minGlow);
}

} // namespace foundation
