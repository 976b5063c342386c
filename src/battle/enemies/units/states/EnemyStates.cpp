/*
 * Decides what an enemy does from frame to frame, one state at a time. The states share the enemy
 * through Context() and ask its state machine for the next state. Spawn hands over to Walk at
 * once, Walk and Attack swap as an obstacle appears or goes, and both look for death and stun
 * before anything else. Stun leads back to Walk, while the death and taunt states start no change
 * themselves.
 */
#include "battle/enemies/units/states/EnemyStates.h"

#include "battle/enemies/animation/BaseAnimatorController.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/visuals/EnemyVfxController.h"
#include "data/AppData.h"

namespace battle {

namespace {
constexpr float kStanceFade = BaseAnimatorController::kStanceFade;
constexpr float kLeastSqrDistanceToFace = 0.001f;
constexpr float kLongestTauntDelay = 0.3f;
} // namespace

void EnemyState::ChangeState(EnemyStateType next) const {
    context->FSM()->ChangeState(next);
}

bool EnemyState::LeaveIfDeadOrStunned() const {
    // Dead wins when both are true. A caller must return at once on true, so that it does no more
    // work for a state it has asked to leave.
    if (!context->IsDead() && !context->IsStunned()) return false;
    ChangeState(context->IsDead() ? EnemyStateType::Dead : EnemyStateType::Stun);
    return true;
}

Ref<BaseAnimatorController> EnemyState::Animation() const {
    return context->AnimatorController();
}

void EnemySpawnState::OnEnterState() {
    const BaseMover& mover = *Context().Mover();
    Transform& body = *Context().GetTransform();
    if (!mover.Paths().empty()) {
        // The index may lie outside the path: with 4 points, 4 becomes 3 and -1 becomes 0. An
        // empty path has to be ruled out first, since the upper bound would then be -1, below the
        // lower one.
        const int index = std::clamp(mover.IndexOfPath(), 0, static_cast<int>(mover.Paths().size()) - 1);
        // Taken at the body's own height, so that the enemy turns without tilting up or down.
        const Vec3 ahead = WithY(mover.Paths()[index] + mover.Offset(), body.Position().y);
        // A point almost underfoot gives no direction to look in. The limit is a squared distance,
        // so it stands for about 0.03 units.
        if (SqrDistance(ahead, body.Position()) > kLeastSqrDistanceToFace) body.LookAt(ahead);
    }
    ChangeState(EnemyStateType::Walk);
}

void EnemyWalkState::OnEnterState() {
    mover = Context().Mover();
    const auto* tuning = AppData::Instance()->enemyResources->GetEnemyAnimationData(Context().EnemyType());
    animationData = tuning ? std::optional(*tuning) : std::nullopt;
    if (Animation()) Animation()->PlayAnimationWithCrossFade(AnimationType::Walk, kStanceFade);
}

void EnemyWalkState::OnStateUpdate() {
    if (LeaveIfDeadOrStunned()) return;
    BaseEnemy& enemy = Context();
    if (const Ref<BaseAnimatorController> animation = Animation())
        animation->UpdateAnimationSpeed(mover->Speed(), mover->BaseSpeed(), animationData ? &*animationData : nullptr);
    // A slowed enemy also skips MovementAction and StartMoving; only Move in the fixed update
    // still runs for it.
    if (enemy.IsSlowed()) return;
    if (enemy.DetectObstacle()) {
        ChangeState(EnemyStateType::Attack);
        return;
    }
    enemy.MovementAction();
    mover->StartMoving();
}

void EnemyWalkState::OnStateFixedUpdate() {
    mover->Move();
}

void EnemyWalkState::OnExitState() {
    // Walking adjusts the playback speed on each update, so it goes back to 1 before another state
    // plays its clip.
    if (Animation()) Animation()->SetSpeed(1);
    mover->StopMoving();
}

void EnemyAttackState::OnEnterState() {
    // Comes before the animation check, so that an enemy without an animator starts its attack
    // too.
    Context().AttackActionStart();
    if (!Animation() || !Context().Animator()) return;
    // The callback holds this state, which must therefore outlive the playing clip.
    Animation()->PlayAttack(AnimationType::Attack, Context().FireRate(), [this] { Context().OnAttackClipHit(); });
}

void EnemyAttackState::OnStateUpdate() {
    if (LeaveIfDeadOrStunned()) return;
    if (Context().DetectObstacle()) {
        Context().AttackAction();
    } else {
        ChangeState(EnemyStateType::Walk);
    }
}

void EnemyAttackState::OnExitState() {
    Context().AttackActionFinished();
}

void EnemyDieState::OnEnterState() {
    if (Animation()) Animation()->PlayAnimation(AnimationType::Death);
}

void EnemyTauntState::OnEnterState() {
    const Ref<BaseAnimatorController> animation = Animation();
    if (!animation) return;
    const auto taunt = [animation] {
        animation->SetUpdateMode(Clock::Real);
        animation->PlayAnimation(AnimationType::Taunt);
    };
    // The random wait of up to 0.3 real seconds keeps a crowd from taunting in step. The handle is
    // kept so that leaving the state can stop a taunt that has not begun.
    pendingTaunt =
        animation->StartRoutine(After(Random::Cosmetic().Range(0.0f, kLongestTauntDelay), taunt, Clock::Real));
}

void EnemyTauntState::OnExitState() {
    // Cancelled first, or a waiting taunt could start after the exit and put the animator back on
    // real time.
    pendingTaunt.Cancel();
    if (Animation()) Animation()->SetUpdateMode(Clock::Game);
}

void EnemyStunState::OnEnterState() {
    if (Animation()) Animation()->PlayAnimationWithCrossFade(AnimationType::Stun, kStanceFade);
    Context().VfxController()->ShowStun(true);
    BetterDebug::Log("[stun] started");
}

void EnemyStunState::OnStateUpdate() {
    if (!Context().IsStunned()) ChangeState(EnemyStateType::Walk);
}

void EnemyStunState::OnExitState() {
    Context().VfxController()->ShowStun(false);
    BetterDebug::Log("[stun] exiting");
}

} // namespace battle
