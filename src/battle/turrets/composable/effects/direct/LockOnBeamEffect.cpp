/*
 * Holds one beam on the primary target and makes its hits stronger the longer the lock lasts.
 * `Tick` updates the lock and redraws the beam each time, and `Execute` deals damage at the ramp
 * level reached so far. A change of target or a `Stop` takes the ramp back to zero.
 */
#include "battle/turrets/composable/effects/direct/LockOnBeamEffect.h"

#include "battle/turrets/composable/effects/EffectParts.h"
#include "battle/turrets/composable/feedback/BaseWeaponFeedback.h"
#include "battle/turrets/shots/TeslaProjectile.h"

namespace battle {

namespace {
constexpr int kTopRampLevel = 2;
}

REGISTER_COMPONENT(LockOnBeamEffect)

void LockOnBeamEffect::Bind(const WeaponContext& context) {
    if (feedback) feedback->Bind(context);
    beamProjectile->SetActive(false);
}

void LockOnBeamEffect::Tick(const WeaponContext& context, const TargetSet& targets) {
    SetLoopSound(context, EClipType::LaserMissile, true);
    // Has to come before `LayBeam`, which aims at the locked target without checking it.
    Focus(targets.Primary);
    LayBeam(context);
}

void LockOnBeamEffect::Focus(Ref<IKillable> target) {
    if (lockedTarget.Lock() != target) {
        ResetRamp(target);
        beamProjectile->SetActive(true);
        return;
    }
    focusTime += Time::Delta();
    // Level 1 comes after 2 s on the same target and level 2 after 2 s more. The top level then
    // stays until the lock is lost.
    if (rampLevel == kTopRampLevel || focusTime < FocusStepDuration) return;
    focusTime = 0;
    ++rampLevel;
}

void LockOnBeamEffect::LayBeam(const WeaponContext& context) {
    TeslaProjectileData beam;
    beam.StartPosition = context.AtView(firePoints);
    beam.Target = lockedTarget->GetTransform();
    beam.Range = context.AttackRange;
    beamProjectile->Init(beam);
    beamProjectile->Action();
}

void LockOnBeamEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    const Vec3 point = targets.Primary->GetTransform()->Position();
    const float amount = GetRampedDamage(context.Damage);
    // Dealt directly and not through `Strike`, which would build the damage from the context and
    // leave out the ramp.
    targets.Primary->TakeDamage({amount, context.SourceClass(), false, point, context.DamageSource()});
    if (feedback) feedback->PlayAttack(context.LevelView(), context.AtView(firePoints));
}

void LockOnBeamEffect::Stop(const WeaponContext& context) {
    beamProjectile->SetActive(false);
    SetLoopSound(context, EClipType::LaserMissile, false);
    // Forgetting the target also lets the beam come back: `Focus` shows it only when the target
    // changes, even if the same one returns.
    ResetRamp({});
    if (feedback) feedback->StopAttack();
}

float LockOnBeamEffect::GetRampedDamage(float baseDamage) const {
    if (rampLevel == 0) return baseDamage;
    // A base of 10 gives 10 at level 0, 35 at level 1 and 56 at level 2.
    return baseDamage * (rampLevel == kTopRampLevel ? RampLevel2Multiplier : RampLevel1Multiplier);
}

void LockOnBeamEffect::ResetRamp(Ref<IKillable> newTarget) {
    lockedTarget = newTarget;
    focusTime = 0;
    rampLevel = 0;
}

} // namespace battle
