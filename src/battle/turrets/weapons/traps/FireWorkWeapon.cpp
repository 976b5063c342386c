/*
 * Damages the hurtboxes in reach on each beat of the clock and launches the current tier's rockets
 * as decoration. OnFrame gathers the targets first and Action works on that list, so damage is not
 * dealt while AllHurtBoxes is being walked. A beat with nobody in reach is spent without rockets.
 */
#include "battle/turrets/weapons/traps/FireWorkWeapon.h"

#include "battle/damage/Hurtbox.h"
#include "battle/turrets/shots/FireWorkProjectile.h"
#include "battle/turrets/towers/TurretStats.h"

namespace battle {

REGISTER_COMPONENT(FireWorkWeapon)

void FireWorkWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    ReadCombatStats(stats);
    AttackRange = kTrapRange;
    for (const FireworksProjectileView& tier : projectileViews) {
        for (const Ref<FireWorkProjectile>& rocket : tier.projectiles)
            rocket->SetTarget(target);
    }
    Log::Info("Initialize()");
}

void FireWorkWeapon::OnFrame() {
    if (!IsOnDuty() || !clock.Advance(AttackRate)) return;
    GatherTargets();
    Action();
}

void FireWorkWeapon::GatherTargets() {
    _hurtbox.clear();
    for (const Ref<Hurtbox>& hurtbox : Hurtbox::AllHurtBoxes()) {
        if (GetDistance(*hurtbox->GetTransform()) < AttackRange && MayTarget(*hurtbox)) _hurtbox.push_back(hurtbox);
    }
}

void FireWorkWeapon::Action() {
    if (_hurtbox.empty()) return;
    float curveDirection = 1;
    // The exchange hands out the old sign and stores the opposite one, so the rockets curve by 1,
    // -1, 1 and so on.
    for (const Ref<FireWorkProjectile>& rocket : AtTier(projectileViews, upgradeLevel).projectiles)
        rocket->Launch(std::exchange(curveDirection, -curveDirection));
    for (const Ref<Hurtbox>& hurtbox : _hurtbox) {
        // An earlier hit in this loop may have emptied a later reference.
        if (hurtbox) hurtbox->TakeDamage(RollHit(hurtbox->GetTransform()->Position()));
    }
}

} // namespace battle
