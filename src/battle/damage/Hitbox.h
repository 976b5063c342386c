#pragma once

#include "battle/damage/IKillable.h"
#include "data/enums/EnemyTypes.h"

namespace engine {
class Collider;
class ParticleSystem;
} // namespace engine

namespace battle {

class Hurtbox;

/// The attacking side of a unit, shot or blast. It collects killables in a sphere, in a tile radius or ahead along a
/// path, and damages the first living one, or all of them.
class Hitbox : public Component {
public:
    using Targets = std::vector<Ref<IKillable>>;

    /// Arms it; an automatic hitbox with a fire rate of up to a second attacks on its next fixed step.
    void Init(float damage, float reach, float secondsBetweenAttacks, ClassType sourceClass = ClassType::None,
              Ref<SceneObject> attacker = {});
    void Init(float damage, float reach, float secondsBetweenAttacks, ClassType sourceClass,
              const DamageSourceInfo& source, Ref<SceneObject> attacker);

    /// Attacks what is in the sphere, even without auto-fire.
    void ForceAttack();
    /// `pathIndex` is the attacker's path number, 1 or 2; 0 is any path.
    void ForceTileAttack(std::span<const Vec3> path, Vec3 origin, int pathIndex);
    void ForceTileAreaAttack(Vec3 origin);
    void SendDamage(std::span<const Ref<Collider>> colliders);

    /// The collectors set `NearTarget`, and give a list that the next query reuses; it is empty while disabled.
    const Targets& GetNearTargets();
    const Targets& GetNearTargetsByTileDistance(std::span<const Vec3> path, Vec3 origin, int pathIndex);
    const Targets& GetNearTargetsByTileRadius(Vec3 origin);
    Ref<IKillable> NearTarget() const { return nearTarget.Lock(); }

    void SetIsCritical(bool value) { isCrit = value; }
    void ActiveAttacking(bool value) { isAtacking = value; }
    /// Without it attacks still raise `OnHit`.
    void SetDamageEnabled(bool value) { damageEnabled = value; }
    bool AutoFire() const { return autoFire; }
    void SetAutoFire(bool value);
    bool IsAreaAttacker() const { return isAreaAttacker; }
    void SetIsAreaAttacker(bool value) { isAreaAttacker = value; }
    float Radius() const { return radius; }
    float DamageAmount() const { return damageAmount; }

    void OnFixedStep() override;

    TargetType detectTargetType = TargetType::Ground;
    LayerMask hurtboxLayer;
    /// Raised at every attack, before its damage.
    Event<> OnHit;

private:
    bool BeginQuery();
    const Targets& EndQuery();
    bool MayHit(const Hurtbox& hurtbox) const;
    bool IsWithinRoadReach(const Hurtbox& hurtbox) const;
    void AddTarget(Ref<IKillable> target, float distance);
    void SortTargets();

    void AnnounceAttack();
    void ExecuteAttack(const Targets& targets);
    /// Without targets it collects them in the sphere once the delay is over.
    Task<> AttackAfterDelay(std::optional<std::vector<ActiveRef<IKillable>>> targets);
    void PerformDamage();
    bool ApplyDamage(Ref<IKillable> target) const;

    float radius = 1.5f;
    float damageAmount = 0;
    float fireRate = 0;
    bool isAtacking = false;
    bool autoFire = true;
    bool isAreaAttacker = false;
    float dmgDelay = 0;
    /// The sphere also requires its targets to be within reach by road.
    bool distanceBasedRoad = false;
    OptionalRef<ParticleSystem> impact;
    FIELDS(radius, damageAmount, fireRate, isAtacking, autoFire, detectTargetType, isAreaAttacker, dmgDelay,
           distanceBasedRoad, hurtboxLayer, impact)

    float time = 0;
    bool isCrit = false;
    bool damageEnabled = true;
    Ref<SceneObject> sourceObject;
    ClassType sourceClassType = ClassType::None;
    DamageSourceInfo damageSource;
    Targets cachedKillables;
    std::vector<float> cachedTileDistances;
    std::vector<Ref<Hurtbox>> cachedTileHurtboxes;
    /// The list being damaged; listeners may start new queries meanwhile.
    Targets struck;
    ActiveRef<IKillable> nearTarget;
};

} // namespace battle
