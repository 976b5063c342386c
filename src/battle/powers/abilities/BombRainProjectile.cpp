#include "battle/powers/abilities/BombRainProjectile.h"

namespace battle {

REGISTER_COMPONENT(BombRainProjectile)

void BombRainProjectile::Init(const BaseProjectileData& data) {
    const auto& launch = data.As<BombRainProjectileData>();
    GetTransform()->SetPosition(launch.startPosition);
    target = launch.target;
}

} // namespace battle
