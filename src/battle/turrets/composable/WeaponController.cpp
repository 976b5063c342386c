/*
 * Runs a weapon frame by frame, passing one shared context and the current targets through its
 * modules: find, tick the effect, aim, check, fire. Bind creates the context and hands it to the
 * modules that are set; ApplyStats fills in its numbers, binding first if that has not happened.
 * ReleaseTarget clears the provider's target, while StopWeapon leaves it alone.
 */
#include "battle/turrets/composable/WeaponController.h"

#include "battle/GameManager.h"
#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

REGISTER_COMPONENT(WeaponController)

void WeaponController::Bind(Ref<battle::BaseTurret> tower) {
    BaseWeapon::Bind(tower);
    // A later Bind keeps the same context: tower and origin are replaced, and the stats stay until
    // the next ApplyStats.
    if (!context) context = std::make_shared<WeaponContext>();
    context->Bind(tower, GetTransform());
    if (targetProvider) targetProvider->Bind(*context);
    if (aimController) aimController->Bind(*context);
    if (fireController) fireController->Bind(*context);
    if (attackEffect) attackEffect->Bind(*context);
}

void WeaponController::ApplyStats(const StatList& stats, ProjectileType projectile) {
    if (!context) Bind(parentTurret);
    context->ApplyStats(stats, projectile, RangeModifier(), minimumRangeWorldMultiplier, maximumRangeWorldMultiplier);
    damage = context->Damage;
}

bool WeaponController::CanAttack() const {
    return context && context->IsPlaced() && GameManager::Instance();
}

void WeaponController::OnFrame() {
    if (!CanAttack() || !HasRequiredModules()) return StopWeapon();

    // Asked afresh each frame, so a change in Damage() since ApplyStats reaches this frame's shot.
    context->Damage = Damage();
    const TargetSet targets = targetProvider->GetTargets(*context);
    if (!targets.HasAny() || !targetProvider->IsTargetValid(*context, targets.Primary)) return ReleaseTarget();

    attackEffect->Tick(*context, targets);
    aimController->Tick(*context, *targets.Primary);
    if (!aimController->IsReady(*context, *targets.Primary) || !fireController->CanFire(*context)) return;
    // Checked again because the effect and aim ticks above have run since the first check and may
    // have cost the target its validity.
    if (!targetProvider->IsTargetValid(*context, targets.Primary)) return ReleaseTarget();
    Fire(targets);
}

void WeaponController::Fire(const TargetSet& targets) {
    fireController->MarkFired(*context);
    Action();
    attackEffect->Execute(*context, targets);
    effectActive = true;
    Shooted(true);
}

void WeaponController::ReleaseTarget() {
    effectActive = false;
    if (!context) return;
    if (targetProvider) targetProvider->ClearTarget();
    if (fireController) fireController->OnNoTargets(*context);
    if (attackEffect) attackEffect->OnNoTargets(*context);
}

void WeaponController::StopWeapon() {
    effectActive = false;
    if (!context) return;
    if (attackEffect) attackEffect->Stop(*context);
    if (fireController) fireController->Stop(*context);
}

void WeaponController::OnGameStateChanged() {
    if (!CanAttack()) StopWeapon();
}

void WeaponController::OnDisabled() {
    StopWeapon();
    BaseWeapon::OnDisabled();
}

} // namespace battle
