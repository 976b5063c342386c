#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

/// Fires at the attack rate.
class CooldownFireController : public BaseFireController {
public:
    bool CanFire(const WeaponContext& context) override { return Time::Now() >= lastFireTime + context.AttackRate; }
    void MarkFired(const WeaponContext& context) override;

private:
    double lastFireTime = 0;
};

// Names by which a template says what kind of weapon it is; they fire just the same.
class ContinuousTickFireController : public CooldownFireController {};
class PathAvailableFireController : public CooldownFireController {};

} // namespace battle
