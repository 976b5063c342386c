#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

/// Fires at the attack rate. The cadence does not drift, and an idle weapon never fires a burst to catch up.
class CooldownFireController : public BaseFireController {
public:
    bool CanFire(const WeaponContext& context) override { return Time::Now() >= lastFireTime + context.AttackRate; }
    void MarkFired(const WeaponContext& context) override;

private:
    double lastFireTime = 0;
};

class ContinuousTickFireController : public CooldownFireController {};
class PathAvailableFireController : public CooldownFireController {};

} // namespace battle
