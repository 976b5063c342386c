/*
 * Strikes and slows the enemies that the base class has listed, once for each beat of the clock.
 */
#include "battle/turrets/weapons/traps/SpikeWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/towers/TurretStats.h"
#include "engine/physics/Collider.h"

namespace battle {

REGISTER_COMPONENT(SpikeWeapon)

void SpikeWeapon::Initialize(const StatList& stats, ProjectileType projectile) {
    BaseAreaWeapon::Initialize(stats, projectile);
    slowEffect = StatValue(stats, StatTypes::SlowEffect);
}

void SpikeWeapon::Operate() {
    // The clock advances even with no targets, so an empty beat is spent and a newcomer waits for
    // the next one.
    if (!clock.Advance(AttackRate) || targets.empty()) return;
    ApplyDamageToCurrentTargets(true);
    ShowStab();
    HandleActionFeedback();
}

void SpikeWeapon::ShowStab() const {
    spikePulse.Play(AtTier(spikeGroups, upgradeLevel));
    app::PlaySfx(EClipType::SpikeFire);
}

} // namespace battle
