/*
 * Runs the bike's stances and shots from its own timer, without the attack animation of the
 * ordinary Attack state. Moving sets the driver to walk and the wheels turning; attacking idles
 * the driver, stops the wheels and strikes when the timer is due. The last state given to each
 * rider is remembered, so a stance can be asked for again and again without restarting its clip.
 */
#include "battle/enemies/units/kinds/HoverBikeEnemy.h"

#include "battle/enemies/animation/WheelRotator.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/states/EnemyStates.h"
#include "battle/roads/PathManager.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
/// The Attack state without the attack animation and its hit.
class HoverBikeFakeAttackState : public EnemyAttackState {
public:
    using EnemyAttackState::EnemyAttackState;
    // Leaves out the base class's entry, so shots come from AttackAction alone.
    void OnEnterState() override { Context().AttackActionStart(); }
};

void Request(Ref<Animator> rider, std::string& current, const std::string& state, float crossFade) {
    if (!rider || state.empty() || current == state) return;
    current = state;
    rider->CrossFade(state, std::max(crossFade, 0.0f));
}

void Turn(Ref<WheelRotator> wheel, bool rotating) {
    if (!wheel) return;
    wheel->Stop();
    if (!rotating) return;
    // Switching off first makes the next call a real change from off to on, even for a wheel that
    // was already enabled.
    wheel->SetEnabled(false);
    wheel->SetEnabled(true);
}
} // namespace

REGISTER_COMPONENT(HoverBikeEnemy)

std::unique_ptr<EnemyState> HoverBikeEnemy::MakeAttackState() {
    return std::make_unique<HoverBikeFakeAttackState>(this);
}

void HoverBikeEnemy::OnSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> /*skinAnimator*/) {
    parts = HoverBikeSkinBinding::Resolve(*skin, frontRiderAnimatorKeyword, rearAttackerAnimatorKeyword);
    if (!parts.rearAttackerAnimator && allowSharedAnimatorFallback)
        parts.rearAttackerAnimator = parts.frontRiderAnimator;
    // The new skin's animators have played nothing yet, so the remembered names must go or the
    // first requests could be dropped.
    ResetAnimationStateCache();
    EnterMovementStance();
}

void HoverBikeEnemy::MovementAction() {
    ResetAttackTimer();
    EnterMovementStance();
}

void HoverBikeEnemy::AttackActionStart() {
    ResetAttackTimer();
    // A stun or a taunt may have played other states on the driver meanwhile.
    ResetAnimationStateCache();
    FaceAttackTarget(true);
}

void HoverBikeEnemy::AttackAction() {
    FaceAttackTarget(false);
    EnterAttackStance();
    if (IsAttackDue(fireTimer) && Target()) Strike();
}

void HoverBikeEnemy::OnAttackEvent() {
    // Played directly, since a second shot in a row would be dropped by the check for an unchanged
    // state. The name is stored only on success, so that a later idle request gets through.
    if (parts.rearAttackerAnimator && parts.rearAttackerAnimator->Play(attackAnimation))
        currentRearAttackerState = attackAnimation;
    if (parts.muzzleVfx) {
        parts.muzzleVfx->StopAndClear();
        parts.muzzleVfx->Play();
    }
    BaseEnemy::OnAttackEvent();
}

void HoverBikeEnemy::ResetAnimationStateCache() {
    currentFrontRiderState.clear();
    currentRearAttackerState.clear();
}

void HoverBikeEnemy::PlayFrontRider(const std::string& state, float crossFade) {
    Request(parts.frontRiderAnimator, currentFrontRiderState, state, crossFade);
}

void HoverBikeEnemy::PlayRearAttacker(const std::string& state, float crossFade) {
    Request(parts.rearAttackerAnimator, currentRearAttackerState, state, crossFade);
}

void HoverBikeEnemy::EnterMovementStance() {
    if (!HasRiders()) return;
    PlayFrontRider(walkAnimation, movementCrossFade);
    PlayRearAttacker(idleAnimation, movementCrossFade);
    SetWheelsRotating(true);
}

// The gunner is left out on purpose: an idle request here would cut off his attack clip.
void HoverBikeEnemy::EnterAttackStance() {
    if (!HasRiders()) return;
    PlayFrontRider(idleAnimation, attackCrossFade);
    SetWheelsRotating(false);
}

void HoverBikeEnemy::SetWheelsRotating(bool rotating) {
    // Stores the new value and compares the old one, so a repeated request doesn't restart the
    // wheels.
    if (std::exchange(wheelsRotating, rotating) == rotating) return;
    Turn(parts.frontWheel, rotating);
    Turn(parts.rearWheel, rotating);
}

void HoverBikeEnemy::Die() {
    // Taken before the base call, so that a second Die on a dead bike drops no more riders.
    const bool wasAlive = !IsDead();
    BaseEnemy::Die();
    if (wasAlive) DropRiders();
}

void HoverBikeEnemy::DropRiders() {
    const Vec3 position = GetTransform()->Position();
    const int path = PathManager::Instance()->GetIndexOfPathWithPosition(position);
    for (int i = 0; i < SplitSpawnCount; ++i) {
        // Each axis is drawn separately, so riders land in a square: offsets near 1 and 1 put one
        // about 1.41 from the wreck.
        const float x = Random::Range(-SplitSpawnRadius, SplitSpawnRadius);
        const float z = Random::Range(-SplitSpawnRadius, SplitSpawnRadius);
        const auto rider = SpawnManager::Instance()->SpawnEnemy(position, EnemyType::Infantry, Level(), path, false);
        if (!rider) continue;
        rider->Mover()->OverrideData(*mover);
        rider->GetTransform()->SetPosition(position + Vec3(x, 0, z));
    }
}

} // namespace battle
