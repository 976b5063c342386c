/*
 * Gives the tesla tower the colours and positions of its current visual tier, once at set-up and
 * again after each upgrade.
 */
#include "battle/turrets/towers/TurretTesla.h"

#include "battle/turrets/composable/effects/TeslaAreaEffect.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(TurretTesla)

void TurretTesla::Init() {
    BaseTurret::Init();
    // Looked up before the presentation is applied, which needs it to choose between the effect
    // and the plain fire point.
    if (weapon) teslaEffect = weapon->GetComponentInChildren<TeslaAreaEffect>(true);
    ApplyLevelPresentation();
}

void TurretTesla::UpgradeTurret(const StatList& stats) {
    BaseTurret::UpgradeTurret(stats);
    ApplyLevelPresentation();
}

void TurretTesla::ApplyLevelPresentation() {
    const size_t tier = ViewTier();
    // A tier without a colour changes nothing at all, positions included, so the tower keeps its
    // previous look.
    if (tier >= levelColors.size()) return;
    if (teslaEffect) teslaEffect->SetBeamColor(levelColors[tier]);
    for (const Ref<ParticleSystem>& glow : headParticles)
        glow->colorOverLife = {levelColors[tier]};
    if (headParticleParent && tier < headPositions.size()) headParticleParent->SetLocalPosition(headPositions[tier]);

    if (tier >= firePointPositions.size()) return;
    // The area effect keeps its own beam origin; firePoint is moved only when there is no such
    // effect.
    if (teslaEffect) {
        teslaEffect->SetBeamOriginLocalPosition(firePointPositions[tier]);
    } else if (firePoint) {
        firePoint->SetLocalPosition(firePointPositions[tier]);
    }
}

} // namespace battle
