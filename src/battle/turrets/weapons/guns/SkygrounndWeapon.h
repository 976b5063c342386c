#pragma once

#include "battle/turrets/weapons/TurningWeapon.h"

namespace battle {

/// The launch points of one tier.
struct SkyguardFirepoints {
    std::vector<Ref<Transform>> firePoints;
    FIELDS(firePoints)
};

/// Spare: the sky guard fights with `SkyGuardProjectileEffect`. Snaps to the closest enemy at every attack, and fires a
/// missile at it from each launch point.
class SkygrounndWeapon : public TurningWeapon {
public:
    void Action() override;
    void OnFrame() override;

private:
    std::vector<SkyguardFirepoints> skyguardFirePoints;
    Ref<ParticleSystem> fireParticle;
    FIELDS(skyguardFirePoints, fireParticle)
};

} // namespace battle
