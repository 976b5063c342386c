#pragma once

#include "battle/damage/shots/BaseProjectile.h"

namespace battle {

struct BombRainProjectileData : BaseProjectileData {
    Ref<Transform> target;
    Vec3 startPosition{0};
};

/// Spare: a single bomb of the bomb rain. Nothing launches one: the ability strikes through its hitbox.
class BombRainProjectile : public BaseProjectile {
public:
    void Init(const BaseProjectileData& data) override;
    Ref<Transform> Target() const { return target; }

private:
    Ref<Transform> target;
};

} // namespace battle
