#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

/// Spare: made for `MineAreaEffect`. Lights a fuse when a target comes, fires when it has burnt down, and then rests. A
/// fuse that ends with nobody there is a dud.
class FuseFireController : public BaseFireController {
public:
    bool CanFire(const WeaponContext& context) override;
    void MarkFired(const WeaponContext& context) override { EnterCooldown(context); }
    void OnNoTargets(const WeaponContext& context) override;
    void Stop(const WeaponContext&) override { state = FuseState::Idle; }
    void EnterCooldown(const WeaponContext& context) { Enter(FuseState::Cooldown, context.AttackRate); }
    bool IsPrimed() const { return state == FuseState::Primed; }

private:
    enum class FuseState { Idle, Primed, Cooldown };

    void Enter(FuseState next, float seconds);
    bool IsTimeUp() const { return Time::Now() >= stateEndsAt; }

    FuseState state = FuseState::Idle;
    double stateEndsAt = 0;
};

} // namespace battle
