#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

class TeslaAreaEffect;

/// The tesla tower, whose lightning changes its colour and its source with each tier. It serves either kind of weapon.
class TurretTesla : public BaseTurret {
public:
    void Init() override;
    void UpgradeTurret(const StatList& stats) override;

private:
    void ApplyLevelPresentation();

    std::vector<Vec3> headPositions, firePointPositions;
    std::vector<Color> levelColors;
    std::vector<Ref<ParticleSystem>> headParticles;
    OptionalRef<Transform> headParticleParent, firePoint;
    FIELDS(headPositions, firePointPositions, levelColors, headParticles, headParticleParent, firePoint)

    Ref<TeslaAreaEffect> teslaEffect;
};

} // namespace battle
