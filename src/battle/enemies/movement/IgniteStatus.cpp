/*
 * Damages one victim in ticks until the time runs out or the victim dies. Apply stores the numbers
 * and enables the component, OnFrame runs both timers, and StopIgnite only disables, which leaves
 * the clearing of the state to OnDisabled.
 */
#include "battle/enemies/movement/IgniteStatus.h"

#include "battle/damage/CalculateDamage.h"
#include "battle/enemies/visuals/EnemyVfxController.h"

namespace battle {

namespace {
/// The two timers round differently, which must not cost a burn of whole seconds its last tick.
constexpr float kTickSlack = 0.001f;
} // namespace

REGISTER_COMPONENT(IgniteStatus)

void IgniteStatus::Apply(Ref<IKillable> victim, float damagePerSecond, float duration, float criticalChance,
                         ClassType classType, const DamageSourceInfo& source) {
    if (!victim || victim->IsDead()) {
        StopIgnite();
        return;
    }
    target = victim;
    remainingDuration = duration;
    damagePerTick = damagePerSecond;
    critChance = criticalChance;
    sourceClassType = classType;
    damageSource = source;
    // A running burn leaves here with its tickTimer untouched, so frequent new burns cannot keep
    // putting off the next tick.
    if (std::exchange(isActive, true)) return;
    tickTimer = 0;
    SetEnabled(true);
    if (vfxController) vfxController->Show(EnemyVfxType::Ignite);
}

void IgniteStatus::StopIgnite() {
    SetEnabled(false);
}

void IgniteStatus::OnCreated() {
    vfxController = GetComponentInChildren<EnemyVfxController>(true);
    SetEnabled(false);
}

void IgniteStatus::OnFrame() {
    if (!HasLivingTarget()) {
        StopIgnite();
        return;
    }
    remainingDuration -= Time::Delta();
    tickTimer += Time::Delta();
    // A loop, because a long frame may owe several ticks: 2.5 seconds on an empty timer give two
    // and leave 0.5. It runs before the expiry check, so a tick due at the very end still lands.
    while (tickTimer >= TickInterval - kTickSlack) {
        tickTimer -= TickInterval;
        Tick();
    }
    if (remainingDuration <= 0) StopIgnite();
}

void IgniteStatus::OnDisabled() {
    if (vfxController) vfxController->Hide(EnemyVfxType::Ignite);
    target = nullptr;
    isActive = false;
    remainingDuration = 0;
    tickTimer = 0;
}

void IgniteStatus::Tick() {
    // An earlier tick of the same frame may have killed the victim.
    if (!HasLivingTarget()) return;
    const auto [amount, isCrit] = CalculateDamage::ApplyCritical(damagePerTick, critChance);
    target->TakeDamage({amount, sourceClassType, isCrit, target->GetTransform()->Position(), damageSource});
}

} // namespace battle
