#include "battle/enemies/units/BaseEnemy.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/Health.h"
#include "battle/damage/Hitbox.h"
#include "battle/damage/Hurtbox.h"
#include "battle/enemies/animation/BaseAnimatorController.h"
#include "battle/enemies/movement/FormationPath.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/enemies/units/states/EnemyStates.h"
#include "battle/enemies/visuals/CharacterShaderID.h"
#include "battle/enemies/visuals/EnemySkinManager.h"
#include "battle/enemies/visuals/EnemyVfxController.h"
#include "battle/healthbars/HealthBarUI.h"
#include "battle/roads/PathManager.h"
#include "data/AppData.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/pooling/PoolableObject.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kDyingSeconds = 0.2f;
constexpr float kLeastSqrDistanceToFace = 1e-4f;

/// By path number: whether the next spawn takes the outer lane. It outlives battles.
RunState<std::map<int, bool>> _useMaxOffsetPerPath;

const EnemyConfig& Config() {
    return AppData::Instance()->enemyResources->enemyConfig;
}

float NextLaneOffset(int path) {
    bool& toggle = (*_useMaxOffsetPerPath)[path];
    const bool useMax = std::exchange(toggle, !toggle);
    const EnemyConfig& config = Config();
    if (config.useRandomSpawnPoints) return Random::Range(config.minSpawnOffset, config.maxSpawnOffset);
    return useMax ? config.maxSpawnOffset : config.minSpawnOffset;
}
} // namespace

REGISTER_COMPONENT(BaseEnemy)

void BaseEnemy::OnCreated() {
    EnemyStateMachine::StateList states;
    states.push_back(std::make_unique<EnemySpawnState>(this));
    states.push_back(std::make_unique<EnemyWalkState>(this));
    states.push_back(MakeAttackState());
    states.push_back(std::make_unique<EnemyDieState>(this));
    states.push_back(std::make_unique<EnemyTauntState>(this));
    states.push_back(std::make_unique<EnemyStunState>(this));
    fsm->Init(std::move(states));

    health->OnDamageTaken.Subscribe(this, &BaseEnemy::DaamgeFeedbackVisuals);
    if (skinManager) skinManager->SkinApplied.Subscribe(this, &BaseEnemy::HandleSkinApplied);
}

std::unique_ptr<EnemyState> BaseEnemy::MakeAttackState() {
    return std::make_unique<EnemyAttackState>(this);
}

void BaseEnemy::Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) {
    isDead = false;
    isEpic = epic;
    level = enemyLevel;
    xpPerEnemy = 0;
    standsFor = BossType::None;
    sleepEnd = 0;
    target = nullptr;
    mover->ResetForSpawn();
    SetPositionAndPath(position, path);
    DressForLevel(id);
    StatAssignment(data);
    Init(enemyData);
    ResetLooks();
    ArmBoxes();
}

void BaseEnemy::Init(const EnemyData& /*data*/) {
    fsm->ChangeState(EnemyStateType::Spawn);
    // Leaving the last life's walk stopped the mover, and a unit slowed at once would never be restarted.
    mover->StartMoving();
}

void BaseEnemy::SetPositionAndPath(Vec3 position, int path) {
    const float laneOffset = NextLaneOffset(path);
    spawnPoint = path;
    const std::vector<Vec3> points = PathManager::Instance()->GetPointsPath(path);
    if (points.empty()) return;
    const std::vector<Vec3> lane = BuildFormationPath(points, laneOffset);
    GetTransform()->SetPosition(position + lane.front() - points.front());
    mover->SetPaths(lane, Vec3(0), 0);
}

void BaseEnemy::StatAssignment(const EnemyData& data) {
    enemyData = data;
    classType = data.classType;
    if (const StatData* speed = FindStat(data.stats, StatTypes::MovementSpeed))
        movementSpeed = speed->statValue * Config().speedMult;
    for (const StatData& stat : data.stats)
        AssignStats(stat);
    mover->SetSpeed(movementSpeed);
}

void BaseEnemy::AssignStats(const StatData& stat) {
    if (stat.statType == StatTypes::MaxHealth) health->Init(stat.statValue);
    if (stat.statType == StatTypes::Damage) damage = stat.statValue;
    if (stat.statType == StatTypes::AttackSpeed) OverrideAttackSpeed(stat.statValue);
    if (stat.statType == StatTypes::AttackRate) fireRate = stat.statValue;
}

void BaseEnemy::ArmBoxes() {
    hurtBox->SetEnabled(true);
    hurtBox->RefreshTileRegistration();
    hitbox->SetEnabled(true);
    hitbox->Init(damage, enemyData.range, fireRate, classType);
    hitbox->SetAutoFire(false);
}

void BaseEnemy::OverrideAttackSpeed(float attackSpeed) {
    fireRate = AppData::Instance()->divisionAttackSpeed / attackSpeed;
}

StatData BaseEnemy::GetStatOfType(StatTypes type) const {
    const StatData* stat = FindStat(enemyData.stats, type);
    return stat ? *stat : StatData{};
}

float BaseEnemy::CurrentHealth() const {
    return hurtBox->CurrentHealth();
}

void BaseEnemy::SetCurrentHealth(float value) {
    hurtBox->SetHealth(value);
}

float BaseEnemy::MaxHealth() const {
    return hurtBox->MaxHealth();
}

Vec3 BaseEnemy::RangeOrigin() const {
    return GetTransform()->Position() - mover->Offset();
}

void BaseEnemy::TakeNearestTarget() {
    const Ref<IKillable> nearest = hitbox->NearTarget();
    target = nearest ? nearest->GetTransform() : Ref<Transform>();
}

bool BaseEnemy::DetectObstacle() {
    hitbox->GetNearTargetsByTileDistance(mover->Paths(), RangeOrigin(), spawnPoint);
    TakeNearestTarget();
    return static_cast<bool>(target);
}

void BaseEnemy::Strike() {
    if (isDead || IsAsleep()) return;
    app::PlaySfx(EClipType::EnemyAttack);
    OnAttackEvent();
}

void BaseEnemy::OnAttackEvent() {
    if (!hitbox->IsEnabled()) return;
    hitbox->ForceTileAttack(mover->Paths(), RangeOrigin(), spawnPoint);
    TakeNearestTarget();
}

bool BaseEnemy::IsAttackDue(float& fireTimer) const {
    fireTimer -= Time::Delta();
    if (fireTimer > 0) return false;
    fireTimer = std::max(fireTimer + fireRate, 0.0f);
    return true;
}

void BaseEnemy::FaceAttackTarget(bool instant) {
    if (!target) return;
    Transform& body = *GetTransform();
    const Vec3 toTarget = WithY(target->Position() - body.Position(), 0);
    if (SqrLength(toTarget) < kLeastSqrDistanceToFace) return;
    const Quat wanted = LookRotation(toTarget);
    body.SetRotation(instant ? wanted : RotateTowards(body.Rotation(), wanted, attackTurnSpeed * Time::Delta()));
}

void BaseEnemy::TakeDamage(const DamageDto& hit) {
    hurtBox->TakeDamage(hit);
    if (characterIdShader) characterIdShader->TakeDamage();
}

void BaseEnemy::Stun(float duration, float stunDamage, const DamageSourceInfo& source) {
    if (IsStunned()) return;
    TakeDamage({stunDamage, ClassType::None, false, GetTransform()->Position(), source});
    mover->Stun(duration);
}

void BaseEnemy::KnockBack(Vec3 position, float duration, float pushForce) {
    mover->KnockBack(position, duration, pushForce);
}

void BaseEnemy::Sleep(float duration) {
    sleepEnd = std::max(sleepEnd, Time::Now() + duration);
}

void BaseEnemy::StartTaunting() {
    fsm->ChangeState(EnemyStateType::Taunt);
}

void BaseEnemy::StopTaunting() {
    fsm->ChangeState(EnemyStateType::Walk);
}

void BaseEnemy::Die() {
    StopTaunting();
    if (isDead) return;
    BeginDying();
    StartRoutine(ShrinkAway());
}

void BaseEnemy::InstantDie() {
    if (isDead) return;
    BeginDying();
    hitbox->SetEnabled(false);
    StartRoutine(LeaveAfterBlast());
}

void BaseEnemy::InstantDieForReal() {
    if (std::exchange(isDead, true)) return;
    hitbox->SetEnabled(false);
    PlayDeathParticle();
    Leave(true);
}

void BaseEnemy::BeginDying() {
    app::PlaySfx(EClipType::EnemyDie);
    isDead = true;
}

Task<> BaseEnemy::ShrinkAway() {
    mover->StopMoving();
    PlayDeathParticle();
    if (skinManager) skinManager->SetSkinActive(false);
    co_await TweenUtils::DOScale(GetTransform(), 0.0f, kDyingSeconds);
    Leave(false);
}

Task<> BaseEnemy::LeaveAfterBlast() {
    co_await Seconds(kDyingSeconds);
    PlayDeathParticle();
    Leave(false);
}

void BaseEnemy::Leave(bool removeOnly) {
    healthBarUI->ResetBar();
    if (const Ref<EnemyManager> registry = EnemyManager::Instance()) registry->RemoveEnemy(this, removeOnly);
    pool->BackToPool();
}

} // namespace battle
