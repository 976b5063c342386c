/*
 * Sweeps a shine over the image with a repeating tween, while a routine polls whether the image is
 * culled and starts or stops that tween. Enabling starts only the routine. Disabling ends the
 * routine before the reset, so that it cannot start the sweep again.
 */
#include "foundation/ui/effects/MaterialShineLoop.h"

#include "engine/ui/Image.h"

namespace foundation {

REGISTER_COMPONENT(MaterialShineLoop)

void MaterialShineLoop::OnCreated() {
    BaseMaterialEffect::OnCreated();
    RequireProperty(shineLocationAttributeName);
    RequireProperty(shineGlowAttributeName);
}

void MaterialShineLoop::OnEnabled() {
    if (targetImage) StartRoutine(WatchVisibility());
}

void MaterialShineLoop::OnDisabled() {
    StopAllRoutines();
    StopEffectAndReset();
}

void MaterialShineLoop::StartEffect() {
    if (!HasMaterialProperty(shineLocationAttributeName) || !HasMaterialProperty(shineGlowAttributeName)) return;
    StopEffectAndReset();
    shineTween = Loop(shineLocationTotalDuration, Ease::Linear, CycleMode::Restart, [this](float u) {
        // The image may become culled between two polls; the running tween then writes nothing
        // until the routine stops it.
        if (IsVisible()) ShowSweep(u);
    });
}

void MaterialShineLoop::StopEffectAndReset() {
    shineTween.Stop();
    ShowSweep(0);
}

Task<> MaterialShineLoop::WatchVisibility() {
    while (true) {
        if (!IsVisible())
            StopEffectAndReset();
        else if (!shineTween.IsAlive())
            StartEffect();
        // With 0.2 the sweep begins up to 0.2 seconds after the image comes into view.
        co_await RealSeconds(visibilityCheckInterval);
    }
}

bool MaterialShineLoop::IsVisible() const {
    return targetImage && !targetImage->IsCulled();
}

void MaterialShineLoop::ShowSweep(float u) {
    SetMaterialFloat(shineLocationAttributeName, Lerp(shineLocationStartValue, shineLocationEndValue, u));
    SetMaterialFloat(shineGlowAttributeName, Lerp(shineGlowStartValue, shineGlowEndValue, u));
}

} // namespace foundation
