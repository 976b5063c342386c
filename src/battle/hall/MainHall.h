#pragma once

#include "battle/damage/IKillable.h"
#include "battle/ground/WeatherManager.h"
#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"

namespace engine {
class Animator;
class ParticleSystem;
} // namespace engine

namespace battle {

class Health;
class Hurtbox;
class MainHallCosmetics;
class MainHallDamageView;
class MainHallWeaponVisual;

/// The base that the player defends. It shoots at enemies on the last two roads, regenerates, and when it falls
/// either offers a revive or ends the battle.
class MainHall : public Component, public IKillable {
public:
    /// Markers of the cells that it stands on.
    std::vector<Ref<Transform>> nearestTilePositions;

    /// Without a weather, its looks stay as the template has them.
    void Init(Color color, std::optional<WeatherType> weather = {});
    /// Installs its numbers, at full health. `secondsBetweenShots` is the stat `AttackRate`.
    void UpdateDate(float maxHealth, float shotDamage, float secondsBetweenShots);

    /// Truncated.
    int Health() const;
    void SetHealth(int value);
    Ref<battle::Health> HealthComponent() const { return health; }
    Vec3 Position() const { return Component::GetTransform()->Position(); }
    /// The reward for calling a wave early.
    void OnHeal(float remainingTime);
    void HideHealthBar();
    Ref<MainHallDamageView> View() const { return damageView; }

    void ReviveMainHall() { Start(ReviveMainHallAsync()); }
    Task<> ReviveMainHallAsync();
    void PlayWinSequence();
    void PlayLoseSequence();

    void TakeDamage(const DamageDto& hit) override;
    void Die() override { Start(RunDeath()); }
    bool IsDead() const override;
    Ref<Transform> GetTransform() const override { return Component::GetTransform(); }
    ClassType GetClassType() const override { return ClassType::None; }
    bool IsMainHall() const override { return true; }

    void OnCreated() override;
    void OnFixedStep() override;
    void OnFrame() override;

private:
    Ref<IKillable> FindClosestEnemy();
    void Attack(Ref<Transform> target);
    void ReturnToRest();
    void Action(Ref<Transform> target);
    void OnDamage();
    void Regenerate();
    Task<> RunDeath();
    void SetVulnerable(bool vulnerable);
    void ShowRuin(bool ruined);
    void PlayLoseAnimation();
    void PlayLoseFX();

    Ref<battle::Health> health;
    Ref<Hurtbox> hurtbox;
    Ref<MainHallCosmetics> cosmetics;
    Ref<MainHallDamageView> damageView;
    Ref<MainHallWeaponVisual> cannonTransform;
    Ref<Transform> firePoint;
    Ref<SceneObject> normalMainHallMesh, lostMainHallMesh;
    Ref<Animator> loseAnimator;
    Ref<ParticleSystem> reviveExplosion, winParticleSystem, loseParticleSystem;
    std::vector<WeatherConfig> weatherConfigs;
    /// The first serves a board with one path, the others a board with two.
    std::vector<Ref<SceneObject>> killableTransform;
    ProjectileType projectileType = ProjectileType::MainHall;
    float aimRotationSpeed = 5;
    float idleReturnRotationSpeed = 1.35f;
    float idleReturnDelay = 0.65f;
    FIELDS(nearestTilePositions, health, hurtbox, cosmetics, damageView, cannonTransform, firePoint, normalMainHallMesh,
           lostMainHallMesh, loseAnimator, reviveExplosion, winParticleSystem, loseParticleSystem, weatherConfigs,
           killableTransform, projectileType, aimRotationSpeed, idleReturnRotationSpeed, idleReturnDelay)

    std::vector<Ref<IKillable>> enemies;
    float damage = 0;
    float fireRate = 0.3f;
    double lastFireTime = 0;
    double lastTargetSeenTime = -std::numeric_limits<double>::infinity();
    Quat defaultAimRotation = kNoRotation;
    float secondsUnharmed = 0;
    bool isCheckHeal = false;
    bool isMainHallHealing = false;
    /// Then it no longer burns, however badly it was hurt.
    bool hasWon = false;
    bool isDying = false;
    bool _isReviving = false;
    bool _hasPlayedLoseFX = false;
};

} // namespace battle
