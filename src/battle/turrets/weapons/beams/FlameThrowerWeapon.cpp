/*
 * Keeps a flame on one chosen enemy and hurts whatever stands in the cone before the head. The
 * frame step picks the target, turns the head and moves the effect and nozzle. The fixed step
 * gathers the cone, lights the flame and times the damage. Both share the current target and the
 * lit state, and either may put the flame out through `StopFlame`, which can be repeated
 * harmlessly.
 */
#include "battle/turrets/weapons/beams/FlameThrowerWeapon.h"

#include "battle/damage/Hurtbox.h"
#include "battle/enemies/movement/IgniteStatus.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/weapons/WeaponRules.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
constexpr float kDefaultTickInterval = 0.1f;
constexpr float kTooNearToTurn = 0.01f;
constexpr float kTooNearToMiss = 0.0001f;
} // namespace

REGISTER_COMPONENT(FlameThrowerWeapon)

void FlameThrowerWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    ReadCombatStats(stats);
    igniteDamage = StatValue(stats, StatTypes::IgniteDamage);
    igniteDuration = StatValue(stats, StatTypes::IgniteDuration);
    critChance = StatValue(stats, StatTypes::CritChance);
    // Without a positive rate the timer would be due at every fixed step, so a default interval
    // takes over.
    tickInterval = AttackRate > 0 ? AttackRate : kDefaultTickInterval;
    tickTimer = 0;
}

void FlameThrowerWeapon::OnDisabled() {
    TurningWeapon::OnDisabled();
    StopFlame();
    coneTargets.clear();
    CurrentTarget = {};
}

Ref<IKillable> FlameThrowerWeapon::FindEnemyNearestToHall() const {
    const Ref<PathManager> paths = PathManager::Instance();
    // Progress along the road cannot be ranked without the path manager, so plain distance
    // decides.
    if (!paths) return FindClosestEnemy(AttackRange);
    Ref<IKillable> best;
    std::pair<int, float> bestRank;
    for (const Ref<Hurtbox>& hurtbox : Hurtbox::AllHurtBoxes()) {
        const float distance = GetDistance(*hurtbox->GetTransform());
        if (distance > AttackRange || !MayTarget(*hurtbox)) continue;
        // Pairs compare by road index first and by distance only on a tie: (3, 2.0) beats (4,
        // 0.5). On an equal rank the enemy found first stays.
        const std::pair rank(paths->GetNearestRoadIndex(hurtbox->GetTransform()->Position()), distance);
        if (best && rank >= bestRank) continue;
        best = hurtbox->Killable();
        bestRank = rank;
    }
    return best;
}

void FlameThrowerWeapon::OnFrame() {
    if (!IsOnDuty()) {
        CurrentTarget = {};
    } else if (!IsTargetInRange(CurrentTarget.Lock())) {
        CurrentTarget = FindEnemyNearestToHall();
    }
    // Covers both being off duty and finding nobody. The code below needs a target to aim at.
    if (!CurrentTarget) return StopFlame();

    const Vec3 flat = WithY(ToTarget(), 0);
    // The limit is a squared length, so the head stops turning within 0.1 units of the target,
    // where the direction would swing wildly.
    if (SqrLength(flat) >= kTooNearToTurn) TurnHeadTo(LookRotation(flat) * Euler(0, rotationYawOffset, 0));
    MoveToFirePoint(*flameVfx->GetTransform());
    if (isAttacking) BobNozzle();
    HandleLoopSfx(EClipType::FlameThrowerLoop, isAttacking);
}

void FlameThrowerWeapon::OnFixedStep() {
    if (Time::Scale() == 0 || !CurrentTarget) return;
    tickTimer += Time::Delta();
    // Gathered afresh at each step, since both the enemies and the head move between steps.
    GatherCone();
    if (coneTargets.empty()) return StopFlame();

    LightFlame();
    const bool isFacing = IsFacingTarget();
    if (!isFacing) {
        // Time spent facing away earns nothing towards the next tick.
        tickTimer = 0;
    } else if (!wasFacingTarget || tickTimer >= tickInterval) {
        ApplyDamageTick();
    }
    wasFacingTarget = isFacing;
}

void FlameThrowerWeapon::GatherCone() {
    coneTargets.clear();
    const Vec3 origin = Head()->Position();
    const Vec3 forward = Head()->Forward();
    for (const Ref<Hurtbox>& hurtbox : Hurtbox::AllHurtBoxes()) {
        const Vec3 flat = WithY(hurtbox->GetTransform()->Position() - origin, 0);
        // Both sides are squared, which spares a square root for each enemy. Height is left out.
        if (SqrLength(flat) > AttackRange * AttackRange || !MayTarget(*hurtbox)) continue;
        // The angle is measured from the middle of the cone, so 90 degrees reaches 45 to either
        // side.
        if (Angle(forward, flat) <= coneAngle / 2) coneTargets.push_back(hurtbox->Killable());
    }
}

bool FlameThrowerWeapon::IsFacingTarget() const {
    if (!CurrentTarget) return false;
    const Vec3 flat = WithY(ToTarget(), 0);
    // A target almost on top of the head has no useful direction, and counts as faced.
    return SqrLength(flat) < kTooNearToMiss || Angle(Head()->Forward(), flat) <= aimAngleThreshold;
}

void FlameThrowerWeapon::LightFlame() {
    MoveToFirePoint(*flameVfx->GetTransform());
    if (!flameVfx->IsEmitting()) flameVfx->Play();
    const bool wasLit = std::exchange(isAttacking, true);
    if (!wasLit && IsFacingTarget()) ApplyDamageTick();
}

void FlameThrowerWeapon::StopFlame() {
    if (flameVfx && flameVfx->IsEmitting()) flameVfx->Stop();
    isAttacking = wasFacingTarget = false;
    RestNozzle();
    StopPlayingSfx();
}

void FlameThrowerWeapon::ApplyDamageTick() {
    tickTimer = 0;
    for (const Ref<IKillable>& enemy : coneTargets) {
        if (!enemy || enemy->IsDead()) continue;
        Strike(*enemy);
        // The strike may have killed it, and only survivors are set alight.
        if (!enemy->IsDead()) Ignite(enemy);
    }
    attackRecoil.Play(Head());
}

void FlameThrowerWeapon::Ignite(Ref<IKillable> enemy) const {
    BurnStatusOf(*enemy)->Apply(enemy, igniteDamage, igniteDuration, critChance, classType, GetDamageSourceInfo());
}

void FlameThrowerWeapon::BobNozzle() {
    // The fire point can differ between tiers. The old one goes back to its place before the new
    // one's rest position is recorded.
    if (bobbingNozzle != FirePoint()) {
        RestNozzle();
        bobbingNozzle = FirePoint();
        nozzleRest = bobbingNozzle->LocalPosition();
    }
    const Vec3 axis = SqrLength(headLoopAxis) > kTooNearToMiss ? Normalized(headLoopAxis) : kForward;
    const auto swing = static_cast<float>(std::sin(Time::Now() * headLoopSpeed));
    // Always offset from the rest position, not from the present one, so that the swing cannot
    // drift.
    bobbingNozzle->SetLocalPosition(nozzleRest + axis * swing * headLoopAmplitude);
}

void FlameThrowerWeapon::RestNozzle() {
    if (bobbingNozzle) bobbingNozzle->SetLocalPosition(nozzleRest);
    // Forgetting the nozzle makes the next bob record its rest position anew.
    bobbingNozzle = {};
}

} // namespace battle
