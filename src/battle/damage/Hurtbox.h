#pragma once

#include "battle/damage/IKillable.h"
#include "data/enums/EnemyTypes.h"

namespace battle {

class Health;

/// Whether two target masks have a kind in common.
constexpr bool SharesKind(TargetType a, TargetType b) {
    return (static_cast<int>(a) & static_cast<int>(b)) != 0;
}

/// The side of a killable that attackers find and hit. Targetable hurtboxes are registered by board tile, so that
/// looking for one needs no physics.
class Hurtbox : public Component {
public:
    /// Every enabled, targetable hurtbox, oldest first.
    static const std::vector<Ref<Hurtbox>>& AllHurtBoxes();
    /// The hurtboxes of those layers on the square of tiles that covers `range` around the origin.
    static void CollectInTileRange(Vec3 origin, float range, std::vector<Ref<Hurtbox>>& results,
                                   LayerMask layers = LayerMask::Everything());
    /// Those within `range` over the ground, oldest first. Cheap for a short range in a crowd.
    static void CollectNear(Vec3 origin, float range, std::vector<Ref<Hurtbox>>& results, LayerMask layers);
    static void RefreshMovedHurtboxesOncePerFrame();
    static Vec2i ToTile(Vec3 position);

    void TakeDamage(const DamageDto& damage);

    /// The unit that it belongs to.
    Ref<IKillable> Killable() const { return killable; }
    Ref<battle::Health> Health() const { return health; }
    float MaxHealth() const;
    float CurrentHealth() const;
    void SetHealth(float value);

    bool IsTargetable() const { return isTargetable; }
    void SetTargetable(bool value);
    /// While set, hits are ignored and attackers pass it over.
    bool DisableHurtBox() const { return disableHurtBox; }
    void SetDisableHurtBox(bool value) { disableHurtBox = value; }

    bool IsRegisteredOn(Vec2i tile, LayerMask layers) const;
    void RefreshTileRegistration();
    void RemoveFromRegisteredTile();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    TargetType targetType = TargetType::Ground;
    Event<const DamageDto&> OnHit;

private:
    void SyncRegistration(bool isRunning);

    bool isTargetable = true;
    FIELDS(targetType, isTargetable)

    Ref<IKillable> killable;
    Ref<battle::Health> health;
    bool disableHurtBox = false;
    bool isListed = false;
    int64_t listingOrder = 0;
    Vec2i registeredTile{0};
    bool isRegisteredToTile = false;
};

} // namespace battle
