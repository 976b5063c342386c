#pragma once

#include "battle/turrets/weapons/traps/SpikeWeapon.h"

namespace engine {
class Collider;
}

namespace battle {

/// Spare: the spikes' pulse for whatever of its `targetType` touches a sphere around it, fliers too.
class AoeWeapon : public SpikeWeapon {
public:
    bool CanPerformAction() const override { return true; }
    void Action() override;
    void OnFrame() override;

private:
    std::array<Ref<Collider>, 250> _hitBuffer;
};

} // namespace battle
