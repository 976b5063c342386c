/*
 * Keeps a list of ground enemies in reach for the hazards derived from it. OnFrame refreshes the
 * list at an interval and then runs Operate, so Operate may see a list that is some frames old.
 * ApplyDamageToCurrentTargets strikes what is on the list.
 */
#include "battle/turrets/weapons/traps/BaseAreaWeapon.h"

#include "battle/damage/Hurtbox.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/ground/BoardGeometry.h"

namespace battle {

REGISTER_COMPONENT(BaseAreaWeapon)

void BaseAreaWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    ReadCombatStats(stats);
    AttackRange = kTrapRange;
}

void BaseAreaWeapon::OnFrame() {
    if (!IsOnDuty()) return;
    detectionTimer += Time::Delta();
    // The overshoot is dropped: with an interval of 0.05 and frames of 0.02, detection runs on
    // every third frame.
    if (detectionTimer >= detectionInterval) {
        detectionTimer = 0;
        DetectObjects();
    }
    Operate();
}

void BaseAreaWeapon::DetectObjects() {
    targets.clear();
    const Vec3 origin = Position();
    Hurtbox::CollectNear(origin, AttackRange, nearby, LayerMask::Of({"Enemy"}));
    for (const Ref<Hurtbox>& hurtbox : nearby)
        TryAddTarget(hurtbox->Killable(), origin);
}

void BaseAreaWeapon::TryAddTarget(Ref<IKillable> unit, Vec3 origin) {
    if (!unit || unit->IsDead() || DistanceXZ(origin, unit->GetTransform()->Position()) >= AttackRange) return;
    const Ref<BaseMover> mover = unit->GetActiveMover();
    // A unit without an active mover counts as standing on the ground.
    if (!mover || mover->GetMoverType() != MoverType::Flying) targets.emplace_back(unit);
}

void BaseAreaWeapon::ApplyDamageToCurrentTargets(bool doSlowEffect) {
    const auto slowSeconds = static_cast<float>(GetSlowDuration());
    for (auto target = targets.rbegin(); target != targets.rend(); ++target) {
        const ActiveRef<IKillable>& enemy = *target;
        if (enemy) Strike(*enemy);
        // The reference is tested again because the strike may have ended the enemy.
        if (!doSlowEffect || !enemy || !enemy->GetActiveMover()) continue;
        enemy->GetActiveMover()->SlowDown(GetSlowEffect(), slowSeconds);
        enemy->ApplyVisualEffect(GetEffectType(), slowSeconds);
    }
}

} // namespace battle
