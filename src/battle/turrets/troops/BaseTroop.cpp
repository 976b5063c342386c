/*
 * Runs a troop from spawning to death. Spawn places it at its origin and sends it to a spot near
 * its flag; until it arrives it cannot be hit and looks for no enemies. After that each frame
 * picks the nearest enemy by road, walks up to it and attacks on a timer, or goes back to its spot
 * if it belongs to a barracks. Stats, health and skin can change in between, and a skin change may
 * also swap the animator that the states drive.
 */
#include "battle/turrets/troops/BaseTroop.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/CalculateDamage.h"
#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/healthbars/HealthBarUI.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/troops/TroopSkinManager.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Collider.h"

namespace battle {

namespace {
constexpr float kArriveDistance = 0.2f;
constexpr float kVanishSeconds = 1;
/// In degrees a second.
constexpr float kFigureTurnSpeed = 720;
/// How far two positions can lie from the way points that a distance by road is measured between.
constexpr float kRoadSnapSlack = 2;
} // namespace

REGISTER_COMPONENT(BaseTroop)

void BaseTroop::OnBound() {
    // Kept for skins that bring no animator of their own.
    fallbackAnimator = animator;
    if (!skinManager) skinManager = GetComponentInChildren<TroopSkinManager>(true);
    if (skinManager) skinManager->SkinApplied.Subscribe(this, &BaseTroop::HandleSkinApplied);
}

void BaseTroop::Init(float newDamage, float newSpeed, float newMaxHealth, float attackRate, int level,
                     float newCritChance) {
    SetActive(true);
    ApplyCombatStats(newDamage, newSpeed, newMaxHealth, attackRate, level, true, newCritChance);
}

void BaseTroop::ApplyCombatStats(float newDamage, float newSpeed, float newMaxHealth, float attackRate, int level,
                                 bool restoreHealth, float newCritChance) {
    damage = newDamage;
    speed = newSpeed;
    maxHealth = newMaxHealth;
    fireRate = attackRate;
    // A chance in percent, from 0 to 100.
    critChance = std::clamp(newCritChance, 0.0f, 100.0f);
    if (restoreHealth) {
        health->Init(maxHealth);
    } else if (health->MaxHealth() > 0) {
        ScaleHealthToMaximum();
    }
    if (healthBarUI) healthBarUI->SetLevel(level + 1);
    ApplySkinForLevel(level);
}

void BaseTroop::ScaleHealthToMaximum() {
    // Taken before the maximum changes, so the troop stays equally wounded: 30 of 60 becomes 50 of
    // 100. The new maximum is at least 1.
    const float share = health->GetCurrentHealth() / health->MaxHealth();
    health->SetMaxHealth(std::max(1, RoundToInt(maxHealth)));
    health->SetCurrentHealth(share * health->MaxHealth());
}

void BaseTroop::Refresh(int level) {
    health->Init(maxHealth);
    if (healthBarUI) healthBarUI->SetLevel(GetHealthBarLevel(level));
    ApplySkinForLevel(level);
    // A fallen troop is brought back at its last origin and flag; a living one is healed where it
    // stands.
    if (HasFallen()) Spawn(baseTransform, flagTransform);
}

void BaseTroop::Spawn(Ref<Transform> origin, Ref<Transform> flag) {
    if (!origin) return Log::Error("[Troop] Spawn failed because the parent transform is null.");
    if (!flag) {
        Log::Warning("[Troop] Spawn received a null target position; using the fallback position.");
        flag = origin;
    }
    // Otherwise a troop revived 0.4 seconds after its death would be switched off 0.6 seconds
    // later by the old timer.
    deathTimer.Cancel();
    // OnFrame does nothing until this is set again.
    IsReady = false;
    SetActive(true);
    SetVisualActive(true);
    // Has to come before SetState, which overwrites the state that tells whether the troop had
    // fallen.
    if (animator && HasFallen()) animator->Play("Idle");
    SetState(ETroopState::Idle);
    baseTransform = origin;
    // Chooses StandPos, which the figure is turned towards below.
    OnFlagChanged(flag);
    health->Init(maxHealth);
    if (PathManager::Instance()) spawnPoint = PathManager::Instance()->GetIndexOfPathWithPosition(flag->Position());

    GetTransform()->SetPosition(origin->Position());
    if (figure) figure->SetRotation(LookRotation(WithY(StandPos - origin->Position(), 0)));
    _goingToFlagFirst = true;
    // The timer starts full, so the first attack comes as soon as the troop reaches an enemy.
    cdAttack = fireRate;
    SetHittable(false);
}

void BaseTroop::OnFlagChanged(Ref<Transform> flag) {
    flagTransform = flag;
    // Each troop gets its own random offset, so that several at one flag do not stand on the same
    // point.
    const float x = Random::Range(-OffsetToEachOther, OffsetToEachOther);
    const float z = Random::Range(-OffsetToEachOther, OffsetToEachOther);
    StandPos = flag->Position() + Vec3(x, 0, z);
}

void BaseTroop::SetHittable(bool hittable) {
    hurtBox->SetDisableHurtBox(!hittable);
    coll->SetEnabled(hittable);
}

void BaseTroop::OnFrame() {
    if (!IsReady || HasFallen()) return;
    // The troop turns at once. Its figure swings round after it, or it would jump to the other side.
    const Quat facing = figure ? figure->Rotation() : kNoRotation;
    WalkOrFight();
    // At this speed a half turn takes a quarter of a second.
    if (figure)
        figure->SetRotation(RotateTowards(facing, GetTransform()->Rotation(), kFigureTurnSpeed * Time::Delta()));
}

void BaseTroop::WalkOrFight() {
    if (_goingToFlagFirst) {
        _goingToFlagFirst = !MoveTo(StandPos);
        // Fighting begins on the frame after arrival, since this branch returns in either case.
        if (!_goingToFlagFirst) SetHittable(true);
        return;
    }
    DetectEnemy();
    if (!enemyTarget) return OnNoEnemy();
    if (MoveTo(enemyTarget->GetTransform()->Position())) Action();
}

void BaseTroop::DetectEnemy() {
    // Chosen afresh each frame, so the troop switches when another enemy comes closer, and stands
    // without a target when a manager is missing.
    enemyTarget = {};
    const Ref<EnemyManager> enemies = EnemyManager::Instance();
    const Ref<PathManager> paths = PathManager::Instance();
    if (!enemies || !paths) return;

    // Barracks troops search around their flag and not around themselves, so a chase cannot carry
    // their search area away from the post.
    const Vec3 centre = (HaveBarracks && flagTransform ? flagTransform : GetTransform())->Position();
    // Starts as the reach and shrinks with each hit. An enemy exactly at the radius is not taken,
    // and on a tie the first one found stays.
    float best = radius;
    Ref<IKillable> nearest;
    const auto consider = [&](const auto& unit) {
        if (!unit) return;
        const Vec3 position = unit->GetTransform()->Position();
        // Measuring by road is dear, and no road is shorter than the straight line.
        if (DistanceXZ(centre, position) > best + kRoadSnapSlack) return;
        const Ref<BaseMover> mover = unit->GetActiveMover();
        if (!mover || !SharesKind(mover->TargetType(), detectTargetType)) return;
        const float distance = paths->CalculateDistanceBetweenPoints(centre, position);
        if (distance >= best) return;
        best = distance;
        nearest = unit;
    };
    std::ranges::for_each(enemies->ActiveEnemies(), consider);
    std::ranges::for_each(enemies->ActiveBosses(), consider);
    enemyTarget = nearest;
}

void BaseTroop::OnNoEnemy() {
    if (HaveBarracks) {
        MoveTo(StandPos);
    } else {
        SetState(ETroopState::Idle);
    }
}

bool BaseTroop::MoveTo(Vec3 destination) {
    targetDestination = destination;
    const Vec3 position = GetTransform()->Position();
    // Height is ignored, so a target above or below the troop can still be reached.
    const Vec3 goal = WithY(destination, position.y);
    if (Distance(position, goal) <= kArriveDistance) {
        SetState(ETroopState::Idle);
        return true;
    }
    GetTransform()->SetPosition(MoveTowards(position, goal, speed * Time::Delta()));
    // Uses the position from before the step. It is more than the arrival distance from the goal,
    // so the direction is not zero.
    GetTransform()->SetRotation(LookRotation(goal - position));
    SetState(ETroopState::Moving);
    return false;
}

void BaseTroop::Action() {
    // Advances only while the troop is in reach of its target; time spent walking does not count.
    cdAttack += Time::Delta();
    if (cdAttack < fireRate) return;
    // Carries the surplus over to keep the rhythm, but no more than one frame of it. If fireRate
    // drops from 2 to 0.5 with 1.8 on the timer, the rest would otherwise set off an attack on
    // each of the next frames.
    cdAttack = std::min(cdAttack - fireRate, Time::Delta());
    Attack();
}

void BaseTroop::Attack() {
    SetState(ETroopState::Attacking);
    app::PlaySfx(EClipType::CharacterAttack);
    ExecuteAttack(enemyTarget.Lock());
}

void BaseTroop::ExecuteAttack(Ref<IKillable> target) {
    // The target may have gone or died since it was picked.
    if (!target || target->IsDead()) return;
    const CalculateDamage::Roll roll = CalculateDamage::ApplyCritical(damage, critChance);
    target->TakeDamage({roll.damage, classType, roll.isCrit, target->GetTransform()->Position(), damageSource});
}

void BaseTroop::TakeDamage(const DamageDto& hit) {
    hurtBox->TakeDamage(hit);
}

bool BaseTroop::IsDead() const {
    // Health can be used up before Die has run, so both are checked.
    return HasFallen() || health->GetCurrentHealth() <= 0;
}

void BaseTroop::Die() {
    // A second call would repeat the sound and restart the timer.
    if (HasFallen()) return;
    SetState(ETroopState::Die);
    app::PlaySfx(EClipType::CharacterDie);
    deathTimer = Start(After(kVanishSeconds, [this] { SetActive(false); }));
}

void BaseTroop::SetState(ETroopState state) {
    currentState = state;
    // Stands before the animator check, so the effect also plays for a troop without an animator.
    if (state == ETroopState::Die && deadVfx) deadVfx->Play();
    if (!animator || !animator->IsActive()) return;
    animator->SetBool("MoveSpeed", state == ETroopState::Moving);
    animator->SetBool("Attacking", state == ETroopState::Attacking);
    if (state == ETroopState::Die) animator->Play("Die");
}

void BaseTroop::SetSkinSet(const Asset<TroopSkinSet>& skinSet, bool applyNow) {
    if (skinSet) defaultSkinSet = skinSet;
    // A given set replaces the manager's; without one, the default only fills a manager that has
    // none.
    if (skinManager && (skinSet || !skinManager->skinSet)) skinManager->skinSet = defaultSkinSet;
    // A level of 0 or more means that a skin was asked for before, so there is a look to redo.
    if (applyNow && lastVisualLevel >= 0) ApplySkinForLevel(lastVisualLevel);
}

void BaseTroop::ApplySkinForLevel(int level) {
    lastVisualLevel = level;
    if (!skinManager) return;
    if (!skinManager->skinSet) skinManager->skinSet = defaultSkinSet;
    const Ref<SceneObject> skin = skinManager->ApplySkinForLevel(level);
    // The SkinApplied event may already have done this; a second run just sets the same animator
    // again.
    HandleSkinApplied(skin, skinManager->Animator());
}

void BaseTroop::HandleSkinApplied(Ref<SceneObject>, Ref<engine::Animator> skinAnimator) {
    animator = skinAnimator ? skinAnimator : fallbackAnimator;
}

void BaseTroop::SetVisualActive(bool active) {
    // The skin manager takes precedence, and view serves only troops without one.
    if (skinManager) return skinManager->SetSkinActive(active);
    if (view) return view->SetActive(active);
    if (active) Log::Warning(Owner()->Name() + ": view is null in Spawn");
}

void BaseTroop::PlayUpgradeRoutine() {
    if (upgradeEffect) upgradeEffect->Play();
}

} // namespace battle
