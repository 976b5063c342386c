#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class MeshRenderer;
class ParticleSystem;
} // namespace engine

namespace battle {

/// Shows the main hall's colour and harm: a pulsing flash while it is being hit, and smoke and fire as its health
/// sinks.
class MainHallDamageView : public Component {
public:
    void SetColor(Color color);
    /// Starts the flash, or makes the running one last longer.
    void Flash();
    void ShowHealthShare(float share);
    /// Below 1 the board shows through the building.
    void SetOpacity(float opacity);

    void OnFrame() override;

private:
    /// An effect that plays while the share of health is under `below`.
    struct Stage {
        float below = 0;
        Ref<ParticleSystem> effect;
        FIELDS(below, effect)
    };

    void SetStrength(float value);

    std::vector<Stage> stages;
    float startDuration = 0.2f;
    float endDuration = 0.2f;
    Ease endEase = Ease::OutSine;
    Color flashColor = Color::White();
    FIELDS(stages, startDuration, endDuration, endEase, flashColor)

    std::vector<Ref<MeshRenderer>> renderers;
    Tween fadeOut;
    float strength = 0;
    float takingDamageTimer = 0;
    float cycleTimer = 0;
    bool isTakingDamage = false;
};

} // namespace battle
