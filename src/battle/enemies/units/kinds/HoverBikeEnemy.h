#pragma once

#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/kinds/HoverBikeSkinBinding.h"

namespace battle {

/// A bike with a driver and a gunner. It stops to shoot what blocks it, and when it is destroyed both riders jump off
/// and go on as infantry.
class HoverBikeEnemy : public BaseEnemy {
public:
    static constexpr int SplitSpawnCount = 2;
    static constexpr float SplitSpawnRadius = 1;

    void Die() override;
    void MovementAction() override;
    void AttackActionStart() override;
    void AttackAction() override;
    void AttackActionFinished() override { ResetAttackTimer(); }

    void ResetAnimationStateCache();
    void ResetAttackTimer() { fireTimer = 0; }
    /// Asking a rider for the state that it was last given changes nothing.
    void PlayFrontRider(const std::string& state, float crossFade);
    void PlayRearAttacker(const std::string& state, float crossFade);

private:
    std::unique_ptr<EnemyState> MakeAttackState() override;
    void OnSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> skinAnimator) override;
    /// The gunner's shot. Only the bike's own timer calls for it.
    void OnAttackEvent() override;
    bool HasRiders() const { return parts.frontRiderAnimator && parts.rearAttackerAnimator; }
    void EnterMovementStance();
    void EnterAttackStance();
    void SetWheelsRotating(bool rotating);
    void DropRiders();

    std::string walkAnimation = "Walk";
    std::string idleAnimation = "Idle";
    std::string attackAnimation = "Attack";
    float movementCrossFade = 0.1f;
    float attackCrossFade = 0.15f;
    std::string frontRiderAnimatorKeyword = "Front";
    std::string rearAttackerAnimatorKeyword = "Rear";
    bool allowSharedAnimatorFallback = true;
    FIELDS(walkAnimation, idleAnimation, attackAnimation, movementCrossFade, attackCrossFade, frontRiderAnimatorKeyword,
           rearAttackerAnimatorKeyword, allowSharedAnimatorFallback)

    HoverBikeParts parts;
    std::string currentFrontRiderState;
    std::string currentRearAttackerState;
    bool wheelsRotating = false;
    float fireTimer = 0;
};

} // namespace battle
