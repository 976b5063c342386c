/*
 * Runs a boss from its spawn to its corpse. Init sets up stats, road, animator and hitbox; from
 * then on OnFrame either counts down AttackTimer while the boss faces its target, or lets DoLogic
 * walk or strike. A blow goes through TileAttack to the hitbox, whose OnHit event comes back to
 * ShowAttack for the look of it. Die and LeaveAtOnce are the two ways out, and share isDie so that
 * one of them takes effect, once.
 */
#include "battle/enemies/bosses/BaseBoss.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/DamageNumbers.h"
#include "battle/damage/Health.h"
#include "battle/damage/Hitbox.h"
#include "battle/damage/Hurtbox.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/healthbars/HealthBarUI.h"
#include "battle/roads/PathManager.h"
#include "data/AppData.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/render/model/MeshRenderer.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr int kBasicTutorialHealth = 10000;
constexpr int kSecondaryTutorialHealth = 1800;
constexpr float kCorpseSeconds = 6;
/// A little past whole, so that no speck is left.
constexpr float kFullyDissolved = 1.02f;

// Wraps a plain number, so that the values of a level row go through AssignStats like the design
// stats.
StatData Stat(StatTypes type, float value) {
    StatData stat;
    stat.statType = type;
    stat.statValue = value;
    return stat;
}
} // namespace

REGISTER_COMPONENT(BaseBoss)

void BaseBoss::Spawn(const BossData& data, const BossLevelData* levelRow, int path, int bossLevel) {
    SetLevel(bossLevel);
    Init(data, path, levelRow);
}

void BaseBoss::SetLevel(int value) {
    level = value;
}

void BaseBoss::Init(const BossData& data, int path, const BossLevelData* levelRow) {
    spawnPoint = path;
    isDie = false;
    classType = data.bossClass;
    // Unsubscribing first keeps a second Init from showing each hit twice.
    health->OnDamageTaken.Unsubscribe(this);
    health->OnDamageTaken.Subscribe(this, &BaseBoss::ShowDamageFeedback);
    StatAssignment(data, levelRow);
    mover->SetPaths(PathManager::Instance()->GetPointsPath(path), Vec3(0), 0);
    if (CanUseAnimator()) {
        animatorController->SetAnimator(animator ? animator : GetComponentInChildren<Animator>());
        animatorController->SetUpdateMode(Clock::Game);
    }
    if (health->HealthBarUI()) health->HealthBarUI()->SetLevel(BossHealthBarDigitSlot);

    if (dissolveRenderers.empty()) dissolveRenderers = GetComponentsInChildren<MeshRenderer>(true);
    // A dissolve still running would overwrite the zero set on the next line.
    dissolveTween.Stop();
    SetDissolveAmount(0);
    if (deadVfx) deadVfx->SetActive(false);

    hurtBox->SetEnabled(true);
    // Comes after SetPaths, so the boss already stands at its start when its tile is refreshed.
    hurtBox->RefreshTileRegistration();
    // The timer in OnFrame decides when to strike, so the hitbox must not fire by itself as well.
    hitbox->SetAutoFire(false);
    hitbox->OnHit.Unsubscribe(this);
    hitbox->OnHit.Subscribe(this, [this] {
        app::PlaySfx(EClipType::EnemyAttack);
        ShowAttack();
    });
}

void BaseBoss::StatAssignment(const BossData& data, const BossLevelData* levelRow) {
    bossData = data;
    for (const StatData& stat : data.stats)
        AssignStats(stat);
    // Applied after the design stats, so health and damage of the level win. Speed goes the other
    // way: the level's value counts when the design names none.
    if (levelRow) {
        AssignStats(Stat(StatTypes::MaxHealth, levelRow->HP));
        AssignStats(Stat(StatTypes::Damage, levelRow->Damage));
        if (!FindStat(data.stats, StatTypes::MovementSpeed)) mover->SetSpeed(levelRow->MoveSpeed);
    }
    // Must stay last, since it hands on the Damage and FireRate that the steps above have settled.
    ArmHitbox();
}

void BaseBoss::AssignStats(const StatData& stat) {
    if (stat.statType == StatTypes::MaxHealth) health->Init(stat.statValue);
    if (stat.statType == StatTypes::Damage) Damage = stat.statValue;
    // FireRate is a wait in seconds, not a frequency: doubling the attack speed stat halves it.
    if (stat.statType == StatTypes::AttackSpeed) FireRate = AppData::Instance()->divisionAttackSpeed / stat.statValue;
    if (stat.statType == StatTypes::MovementSpeed) mover->SetSpeed(stat.statValue);
}

void BaseBoss::ArmHitbox() {
    hitbox->Init(Damage, bossData.range, FireRate, classType, Owner());
}

// Reads the design stats, so health or damage set by a level row does not show here. A missing
// stat gives a default StatData.
StatData BaseBoss::GetStatOfType(StatTypes type) const {
    const StatData* stat = FindStat(bossData.stats, type);
    return stat ? *stat : StatData{};
}

void BaseBoss::SetBasicHealthForTutorial() {
    health->ForceSetMaxHealth(kBasicTutorialHealth);
}

void BaseBoss::SetSecondaryHealthForTutorial() {
    health->ForceSetMaxHealth(kSecondaryTutorialHealth);
}

float BaseBoss::CurrentHealth() const {
    return hurtBox->CurrentHealth();
}

float BaseBoss::MaxHealth() const {
    return hurtBox->MaxHealth();
}

Ref<IKillable> BaseBoss::CurrentTarget() const {
    return hitbox->NearTarget();
}

void BaseBoss::OnFrame() {
    if (isDie) return;
    if (AttackTimer > 0) AttackTimer -= Time::Delta();
    // The wait blocks walking as well as striking, so an attack animation is not cut short by a
    // step.
    if (AttackTimer > 0) return LookAtTarget();
    DoLogic();
    // Clamped after DoLogic has had its chance to use the lateness. Otherwise a long walk would
    // pile up negative time, and the first blows after it would follow without a wait.
    AttackTimer = std::max(AttackTimer, 0.0f);
}

void BaseBoss::DoLogic() {
    if (!DetectObstacle()) {
        MoveForward();
        return;
    }
    OnDetectTarget();
    TryTileAttack();
}

Vec3 BaseBoss::RangeOrigin() const {
    // Without the mover's offset the point lies on the road itself, so a boss that walks beside
    // the line has the same reach as one on it.
    return GetTransform()->Position() - mover->Offset();
}

bool BaseBoss::DetectObstacle() {
    return !hitbox->GetNearTargetsByTileDistance(mover->Paths(), RangeOrigin(), spawnPoint).empty();
}

void BaseBoss::MoveForward() {
    PlayStance(AnimationType::Walk);
    if (CanUseAnimator()) animatorController->UpdateAnimationSpeed(mover->Speed(), mover->BaseSpeed(), nullptr);
    mover->StartMoving();
    mover->Move();
}

void BaseBoss::OnDetectTarget() {
    LookAtTarget();
    mover->StopMoving();
    PlayStance(AnimationType::Idle);
}

void BaseBoss::LookAtTarget() {
    const Ref<IKillable> target = CurrentTarget();
    if (!target) return;
    const Vec3 position = GetTransform()->Position();
    // Taken at the boss's own height, so it turns without tilting. If the target stands straight
    // above or below, no direction is left and the turn is skipped.
    const Vec3 point = WithY(target->GetTransform()->Position(), position.y);
    if (!Approximately(point, position)) GetTransform()->LookAt(point);
}

void BaseBoss::TileAttack() {
    hitbox->ForceTileAttack(mover->Paths(), RangeOrigin(), spawnPoint);
}

void BaseBoss::TryTileAttack() {
    if (AttackTimer > 0 || !CurrentTarget()) return;
    // What a frame brings this blow too late comes off the next wait: a boss must not weaken as the game speeds up.
    const float lateness = -AttackTimer;
    TileAttack();
    // PlayAction may have set a longer wait during the blow, and the longer one stands. With a
    // FireRate of 1 and a blow 0.02 seconds late, the next wait is 0.98.
    AttackTimer = std::max(AttackTimer, FireRate) - lateness;
}

void BaseBoss::ShowAttack() {
    if (!CurrentTarget()) return;
    PlayAction(AnimationType::Attack, FireRate);
    PlayMuzzle();
}

void BaseBoss::PlayMuzzle() {
    if (muzzle) muzzle->Play();
}

void BaseBoss::PlayStance(AnimationType stance) {
    if (CanUseAnimator()) animatorController->PlayAnimationWithCrossFade(stance, BaseAnimatorController::kStanceFade);
}

// Without a usable animator nothing happens: onHit is not called and AttackTimer is left to
// TryTileAttack.
void BaseBoss::PlayAction(AnimationType action, float seconds, std::function<void()> onHit) {
    if (!CanUseAnimator()) return;
    animatorController->SetSpeed(1);
    animatorController->PlayAttack(action, seconds, std::move(onHit));
    AttackTimer = seconds;
}

void BaseBoss::ShowCharge(int count, int needed) {
    // The cast avoids integer division, so 2 of 5 gives 0.4; the lower bound of 1 avoids dividing
    // by zero when no count is set.
    const float share = static_cast<float>(count) / static_cast<float>(std::max(needed, 1));
    if (health->HealthBarUI()) health->HealthBarUI()->SetSecondaryFill(share, true);
}

void BaseBoss::TakeDamage(const DamageDto& hit) {
    hurtBox->TakeDamage(hit);
}

void BaseBoss::ShowDamageFeedback(const DamageDto& hit) {
    ShowDamageNumber(hit, *this);
}

void BaseBoss::Die() {
    if (std::exchange(isDie, true)) return;
    if (CanUseAnimator()) {
        // Death plays in real time, as the dissolve does, so a change of game speed does not pull
        // the two apart.
        animatorController->SetUpdateMode(Clock::Real);
        animatorController->SetSpeed(1);
        animatorController->PlayAnimation(AnimationType::Death);
    }
    app::PlaySfx(EClipType::EnemyDie);
    EnemyManager::Instance()->RemoveBosses(this);
    if (deadVfx) deadVfx->SetActive(true);
    StopFighting();
    if (health->HealthBarUI()) health->HealthBarUI()->SetActive(false);
    PlayDissolveEffect();
    // The delay must outlast the dissolve, which with the default fields takes 0.3 + 1.5 = 1.8
    // seconds.
    Owner()->DestroyAfter(kCorpseSeconds);
}

void BaseBoss::LeaveAtOnce(bool removeOnly) {
    if (std::exchange(isDie, true)) return;
    StopFighting();
    // The manager is allowed to be absent here, unlike in Die.
    if (const Ref<EnemyManager> registry = EnemyManager::Instance()) registry->RemoveBosses(this, removeOnly);
}

// Stops the boss's own routines too, so that a special attack waiting in one does not land after
// death. Dropping OnHit keeps the hitbox from calling ShowAttack on a dead boss.
void BaseBoss::StopFighting() {
    StopAllRoutines();
    bossCollider->SetEnabled(false);
    hurtBox->SetEnabled(false);
    hitbox->SetEnabled(false);
    hitbox->StopAllRoutines();
    hitbox->OnHit.Unsubscribe(this);
}

void BaseBoss::SetDissolveAmount(float amount) {
    dissolveAmount = amount;
    for (const Ref<MeshRenderer>& renderer : dissolveRenderers) {
        if (renderer) renderer->dissolve = amount;
    }
}

void BaseBoss::PlayDissolveEffect() {
    dissolveTween.Stop();
    // Starts from the present amount, which Init has set to 0. A negative delay counts as none.
    dissolveTween = TweenUtils::To(
        this, [this] { return dissolveAmount; }, [this](float amount) { SetDissolveAmount(amount); }, kFullyDissolved,
        dissolveDuration, {.ease = dissolveEase, .delay = std::max(dissolveDelay, 0.0f), .useUnscaledTime = true});
}

} // namespace battle
