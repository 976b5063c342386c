#include "battle/turrets/composable/presenters/TeslaLevelPresentation.h"

#include "battle/turrets/composable/WeaponController.h"
#include "battle/turrets/composable/effects/TeslaAreaEffect.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(TeslaLevelPresentation)

void TeslaLevelPresentation::Attach(BaseTurret& tower) {
    tower.ViewLevelChanged.Subscribe(this, &TeslaLevelPresentation::ApplyView);
    ApplyView(tower.ViewTier());
}

void TeslaLevelPresentation::Detach(BaseTurret& tower) {
    tower.ViewLevelChanged.Unsubscribe(this);
}

void TeslaLevelPresentation::ApplyView(int viewStep) {
    if (!teslaEffect && owner->Weapon().As<WeaponController>())
        teslaEffect = owner->Weapon()->GetComponentInChildren<TeslaAreaEffect>(true);
    if (!levelColors.empty()) ApplyColor(AtTier(levelColors, viewStep));
    if (headParticleParent && !headPositions.empty())
        headParticleParent->SetLocalPosition(AtTier(headPositions, viewStep));
    if (beamOriginPositions.empty()) return;

    const Vec3 origin = AtTier(beamOriginPositions, viewStep);
    if (teslaEffect) return teslaEffect->SetBeamOriginLocalPosition(origin);
    if (legacyBeamOrigin) legacyBeamOrigin->SetLocalPosition(origin);
}

void TeslaLevelPresentation::ApplyColor(Color color) {
    if (teslaEffect) teslaEffect->SetBeamColor(color);
    for (const Ref<ParticleSystem>& sparks : headParticles)
        sparks->colorOverLife = {color};
}

} // namespace battle
