/*
 * Passes its record to ContactShot's Load and Arm; flight and ending stay with the base class.
 */
#include "battle/turrets/shots/SkygroundProjectile.h"

namespace battle {

REGISTER_COMPONENT(SkygroundProjectile)

void SkygroundProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<SkygroundProjectileData>();
    Load(shot.startPosition, shot.target);
    Arm(shot.damage.damage, shot.range, shot);
}

} // namespace battle
