/*
 * Tracks one unit's health from Init to death. A hit passes from the hurtbox to TakeDamage, which
 * applies class advantage, lowers the health, raises the events, updates the bar and finally
 * checks for death. Regeneration runs on fixed steps only while it is needed. The resolved-damage
 * event is shared by all units, whereas the other events belong to one instance.
 */
#include "battle/damage/Health.h"

#include "battle/damage/CalculateDamage.h"
#include "battle/damage/DamageNumbers.h"
#include "battle/damage/Hurtbox.h"
#include "battle/healthbars/HealthBarCanvas.h"

namespace battle {

namespace {
constexpr float kHealInterval = 1;

RunState<Event<const DamageResolvedEvent&>> damageResolved;
} // namespace

REGISTER_COMPONENT(Health)

Event<const DamageResolvedEvent&>& Health::OnDamageResolved() {
    return *damageResolved;
}

void Health::Init(float health) {
    // Only this clears the death flag. InitHealth alone refills a dead unit, but TakeDamage would
    // go on ignoring hits.
    isDead = false;
    maxHealth = health;
    if (healthBarUI) healthBarUI->InitView();
    InitHealth();
}

void Health::InitHealth() {
    currentHealth = maxHealth;
    RefreshBar();
    OnHealthChanged(currentHealth);
}

void Health::SetCurrentHealth(float value) {
    // The lower bound is applied last, so the result is never below 0. Setting 0 kills the unit
    // through DieIfEmpty.
    currentHealth = std::max(std::min(value, maxHealth), 0.0f);
    OnHealthChanged(currentHealth);
    RefreshBar();
    if (healthBarUI) healthBarUI->SetActive(true);
    DieIfEmpty();
}

void Health::ForceSetMaxHealth(int value) {
    // With 50 of 200 health, a new maximum of 300 gives 0.25 * 300 = 75. A former maximum of 0
    // counts as full health.
    const float share = maxHealth > 0 ? currentHealth / maxHealth : 1;
    SetMaxHealth(value);
    currentHealth = share * maxHealth;
}

void Health::IncreaseMaxHealth(int amount) {
    maxHealth += static_cast<float>(amount);
    currentHealth = maxHealth;
}

void Health::TakeDamage(const DamageDto& info) {
    if (info.Amount <= 0 || currentHealth <= 0 || isDead) return;
    // The hit is copied so that info keeps the amount sent, which the resolved event reports
    // beside the adjusted one.
    DamageDto dealt = info;
    if (!info.IsTrueDamage && _owner)
        dealt.Amount = CalculateDamage::ApplyClassAdvantage(info.Amount, info.SourceClass, _owner->GetClassType());

    // A hit of 50 on 30 health leaves 0, and actual becomes 30.
    const float before = std::exchange(currentHealth, std::max(currentHealth - dealt.Amount, 0.0f));
    const float actual = before - currentHealth;
    OnHealthChanged(currentHealth);
    if (actual > 0) {
        OnDamageTaken(dealt);
        OnDamageResolved()(DamageResolvedEvent(info, dealt.Amount, actual, _owner));
    }
    RefreshBarAfterHit();
    DieIfEmpty();
}

void Health::Die() {
    if (const Ref<IKillable> unit = GetComponent<IKillable>()) unit->Die();
}

void Health::SetHealActive(bool active, float amount) {
    isHeal = active;
    // Stepping is only switched on here; OnFixedStep switches it off once isHeal is false.
    if (active) SetFixedStepping(true);
    if (!active && healParticle) healParticle->SetActive(false);
    healAmount = amount;
}

void Health::OnHeal(float amount) {
    time = 0;
    if (currentHealth >= maxHealth) {
        if (healParticle) healParticle->SetActive(false);
        return;
    }
    currentHealth = std::min(currentHealth + amount, maxHealth);
    ShowHealNumber(amount, (healthBarUI ? healthBarUI->GetTransform() : GetTransform())->Position());
    // Reaching the maximum ends regeneration, so later damage does not resume it without another
    // SetHealActive.
    if (currentHealth >= maxHealth) isHeal = false;
    if (healParticle) healParticle->SetActive(isHeal);
    RefreshBar();
}

void Health::OnCreated() {
    _owner = GetComponentInParent<IKillable>();
}

void Health::OnEnabled() {
    if (hurtbox) hurtbox->OnHit.Subscribe(this, &Health::HandleHit);
}

void Health::OnDisabled() {
    if (hurtbox) hurtbox->OnHit.Unsubscribe(this);
}

void Health::OnFixedStep() {
    if (!isHeal) return SetFixedStepping(false);
    time += Time::Delta();
    if (time >= kHealInterval) OnHeal(healAmount);
}

void Health::RefreshBar() {
    if (healthBarUI) healthBarUI->SetHealth(currentHealth, maxHealth);
}

void Health::RefreshBarAfterHit() {
    // Ordinary redraws are at least 0.1 seconds apart, but a hit that empties the health is always
    // drawn. A HealthBarCanvas skips this limit.
    const bool isDue = currentHealth <= 0 || Time::Now() - lastUIUpdateTime >= UIUpdateInterval;
    if (!isDue && !healthBarUI.As<HealthBarCanvas>()) return;
    lastUIUpdateTime = Time::Now();
    RefreshBar();
}

void Health::DieIfEmpty() {
    if (currentHealth > 0 || isDead) return;
    // Set before the event, so that a listener that deals damage or sets health cannot start a
    // second death.
    isDead = true;
    OnDeath();
    Die();
}

} // namespace battle
