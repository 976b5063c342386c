#pragma once

#include "battle/turrets/composable/presenters/TowerPresenter.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

class TeslaAreaEffect;

/// Spare: `TurretTesla` does this itself. Gives a tesla its tier's lightning colour, and moves its sparks and beams up
/// to the tier's orb.
class TeslaLevelPresentation : public TowerPresenter {
private:
    void Attach(BaseTurret& tower) override;
    void Detach(BaseTurret& tower) override;
    void ApplyView(int viewStep);
    void ApplyColor(Color color);

    OptionalRef<TeslaAreaEffect> teslaEffect;
    std::vector<Vec3> headPositions, beamOriginPositions;
    std::vector<Color> levelColors;
    std::vector<Ref<ParticleSystem>> headParticles;
    OptionalRef<Transform> headParticleParent;
    /// For a tower with the classic weapon.
    OptionalRef<Transform> legacyBeamOrigin;
    FIELDS(teslaEffect, headPositions, beamOriginPositions, levelColors, headParticles, headParticleParent,
           legacyBeamOrigin)
};

} // namespace battle
