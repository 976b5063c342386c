#pragma once

#include "battle/damage/IKillable.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Collider;
class MeshRenderer;
} // namespace engine

namespace battle {

class EffectSpawner;
class Health;
class HealthBarUI;
class Hurtbox;

/// A wall across the nearest road, which stands until its time is up or the enemies have broken it.
class WallAbility : public BaseAbility, public IKillable {
public:
    void DeactiveAbility() override;

    void TakeDamage(const DamageDto& damage) override;
    void Die() override { DeactiveAbility(); }
    /// Whenever it does not stand, so that shots on their way give it up.
    bool IsDead() const override { return !IsActive(); }
    Ref<Transform> GetTransform() const final { return Component::GetTransform(); }
    ClassType GetClassType() const override { return ClassType::None; }

    void OnCreated() override;
    void OnFixedStep() override;

private:
    EClipType GetSfxType() const override { return EClipType::Shield; }
    void HandlePreview(Vec3 point) override;
    void HidePreview() override;
    void SetAbilityPosition(Vec3 point) override;
    void AbilityAction() override;

    void PlaceAcrossRoad(Transform& placed, Vec3 point) const;
    void RiseUp();
    void Park();

    Ref<Transform> wall;
    Ref<Transform> wallPreview;
    Ref<battle::Health> health;
    Ref<HealthBarUI> healthBarUI;
    Ref<Hurtbox> hurtbox;
    Ref<Collider> wallCollider;
    Ref<EffectSpawner> rubble;
    /// Along the road, from the nearest walking point.
    float wallOffset = 0.2f;
    /// The preview's models.
    std::vector<Ref<MeshRenderer>> wallRenderer;
    Vec3 placementStartLocalOffset{0, -0.35f, 0};
    Vec3 placementStartScaleMultiplier{1, 0.82f, 1};
    float placementAnimationDuration = 0.24f;
    Ease placementAnimationEase = Ease::OutCubic;
    FIELDS(wall, wallPreview, health, healthBarUI, hurtbox, wallCollider, rubble, wallOffset, wallRenderer,
           placementStartLocalOffset, placementStartScaleMultiplier, placementAnimationDuration, placementAnimationEase)

    Vec3 wallDefaultLocalPosition{0};
    Vec3 wallDefaultLocalScale{1};
    Sequence placementSequence;
};

} // namespace battle
