#pragma once

#include "battle/damage/IKillable.h"

namespace battle {

class HealthBarUI;
class Hurtbox;

/// The health of one killable. It applies the hits that its hurtbox accepts, drives the bar and decides death.
class Health : public Component {
public:
    /// Hears of every hit that removed health, from every unit.
    static Event<const DamageResolvedEvent&>& OnDamageResolved();

    /// Starts a life.
    void Init(float health);
    /// Refills to the maximum.
    void InitHealth();
    void SetCurrentHealth(float value);
    /// Keeps the share of health that is left.
    void ForceSetMaxHealth(int value);
    /// Also refills.
    void IncreaseMaxHealth(int amount);
    void SetMaxHealth(int value) { maxHealth = static_cast<float>(value); }

    float GetCurrentHealth() const { return currentHealth; }
    float GetMaxHealth() const { return maxHealth; }
    float CurretHealth() const { return currentHealth; }
    float MaxHealth() const { return maxHealth; }
    bool IsDead() const { return isDead; }
    Ref<battle::HealthBarUI> HealthBarUI() const { return healthBarUI; }

    void HandleHit(const DamageDto& info) { TakeDamage(info); }
    void TakeDamage(const DamageDto& info);
    /// Runs the death of the killable on this very object.
    void Die();

    /// Regeneration: `amount` once a second. It raises no `OnHealthChanged`.
    void SetHealActive(bool active, float amount);
    void OnHeal(float amount);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFixedStep() override;

    Event<float> OnHealthChanged;
    /// The hit's amount is that after the class advantage.
    Event<const DamageDto&> OnDamageTaken;
    Event<> OnDeath;

private:
    static constexpr float UIUpdateInterval = 0.1f;

    void RefreshBar();
    void RefreshBarAfterHit();
    void DieIfEmpty();

    float maxHealth = 0;
    OptionalRef<Hurtbox> hurtbox;
    OptionalRef<battle::HealthBarUI> healthBarUI;
    OptionalRef<SceneObject> healParticle;
    FIELDS(maxHealth, hurtbox, healthBarUI, healParticle)

    Ref<IKillable> _owner;
    float currentHealth = 0;
    bool isDead = false;
    float healAmount = 0;
    bool isHeal = false;
    float time = 0;
    double lastUIUpdateTime = -UIUpdateInterval;
};

} // namespace battle
