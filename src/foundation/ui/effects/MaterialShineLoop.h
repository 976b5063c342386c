#pragma once

#include "foundation/ui/effects/BaseMaterialEffect.h"

namespace foundation {

/// Sweeps a band of light over an image again and again while it can be seen, also while the game is paused. Give it a
/// strength: `shineGlowStartValue="0.6" shineGlowEndValue="0.6"`. An end location above 1 makes a pause between sweeps.
class MaterialShineLoop : public BaseMaterialEffect {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void StartEffect() override;
    void StopEffectAndReset() override;
    Task<> WatchVisibility();
    bool IsVisible() const;
    void ShowSweep(float u);

    std::string shineLocationAttributeName = "_ShineLocation";
    float shineLocationStartValue = 0;
    float shineLocationEndValue = 1;
    float shineLocationTotalDuration = 1;
    std::string shineGlowAttributeName = "_ShineGlow";
    float shineGlowStartValue = 0;
    float shineGlowEndValue = 0;
    float visibilityCheckInterval = 0.2f;
    FIELDS(shineLocationAttributeName, shineLocationStartValue, shineLocationEndValue, shineLocationTotalDuration,
           shineGlowAttributeName, shineGlowStartValue, shineGlowEndValue, visibilityCheckInterval)

    Tween shineTween;
};

} // namespace foundation
