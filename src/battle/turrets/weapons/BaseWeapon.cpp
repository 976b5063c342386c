#include "battle/turrets/weapons/BaseWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/damage/Hurtbox.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/damage/shots/Cadence.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/weapons/WeaponRules.h"
#include "data/AppData.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace battle {

REGISTER_COMPONENT(BaseWeapon)
REGISTER_COMPONENT(SupportWeapon)

float BaseWeapon::RangeModifier() {
    return AppData::Instance()->rangeModifier;
}

void BaseWeapon::OnEnabled() {
    if (const Ref<GameManager> game = GameManager::Instance()) game->Subscribe(this, [this] { OnGameStateChanged(); });
}

void BaseWeapon::OnDisabled() {
    if (GameManager::IsExist()) GameManager::Instance()->Unsubscribe(this);
    StopPlayingSfx();
}

void BaseWeapon::ApplyStats(const StatList& stats, ProjectileType projectile) {
    projectileType = projectile;
    Initialize(stats, projectile);
}

void BaseWeapon::ReadCombatStats(const StatList& stats) {
    damage = StatValue(stats, StatTypes::Damage);
    AttackRate = StatValue(stats, StatTypes::AttackRate);
    AttackRange = StatValue(stats, StatTypes::AttackRange) + RangeModifier();
}

bool BaseWeapon::IsOnDuty() const {
    return parentTurret && parentTurret->IsPlaced();
}

bool BaseWeapon::CanPerformAction() const {
    return Time::Now() >= LastFireTime + AttackRate;
}

void BaseWeapon::MarkFired() {
    LastFireTime = BookShot(LastFireTime, AttackRate);
}

void BaseWeapon::HandleActionFeedback() {
    if (ActionFeedback) ActionFeedback->Play();
}

float BaseWeapon::GetDistance(const Transform& target) const {
    return DistanceXZ(Position(), target.Position());
}

bool BaseWeapon::MayTarget(const Hurtbox& hurtbox) const {
    if (!SharesKind(hurtbox.targetType, targetType) || !targetLayer.Has(hurtbox.Owner()->GetLayer())) return false;
    const Ref<IKillable> unit = hurtbox.Killable();
    return unit && !unit->IsDead();
}

Ref<IKillable> BaseWeapon::FindClosestEnemy(float maxRange, float minRange) const {
    const Vec3 origin = Position();
    const Hurtbox* closest = nullptr;
    float best = std::numeric_limits<float>::infinity();
    for (const Ref<Hurtbox>& hurtbox : Hurtbox::AllHurtBoxes()) {
        const float distance = DistanceXZ(origin, hurtbox->GetTransform()->Position());
        if (distance > maxRange || distance < minRange || distance >= best || !MayTarget(*hurtbox)) continue;
        best = distance;
        closest = hurtbox.Get();
    }
    return closest ? closest->Killable() : Ref<IKillable>();
}

bool BaseWeapon::IsTargetInRange(Ref<IKillable> target) const {
    return target && !target->IsDead() && GetDistance(*target->GetTransform()) <= AttackRange;
}

bool BaseWeapon::KeepOrFindTarget() {
    if (!IsTargetInRange(CurrentTarget.Lock())) CurrentTarget = FindClosestEnemy(AttackRange);
    return static_cast<bool>(CurrentTarget);
}

bool BaseWeapon::BookShotAndFindTarget() {
    MarkFired();
    CurrentTarget = FindClosestEnemy(AttackRange);
    return static_cast<bool>(CurrentTarget);
}

Ref<Hurtbox> BaseWeapon::SweepForTarget(const Shape& shape, Vec3 direction, float distance) const {
    // This form also finds whoever the shape touches from the start.
    const std::vector<RaycastHit> hits = Physics::SweepAll(shape, direction, distance, targetLayer);
    const Ref<Hurtbox> hurtbox = hits.empty() ? Ref<Hurtbox>() : hits.front().collider->GetComponent<Hurtbox>();
    return hurtbox && SharesKind(hurtbox->targetType, targetType) ? hurtbox : Ref<Hurtbox>();
}

CalculateDamage::Roll BaseWeapon::CalculateCrit() const {
    return RollTowerHit(Damage(), parentTurret ? parentTurret->StatValueOf(StatTypes::CritChance) : 0);
}

DamageDto BaseWeapon::CreateDamageDto(float amount, bool isCrit, Vec3 hitPoint) const {
    return {amount, classType, isCrit, hitPoint, GetDamageSourceInfo()};
}

DamageDto BaseWeapon::RollHit(Vec3 hitPoint) const {
    const CalculateDamage::Roll roll = CalculateCrit();
    return CreateDamageDto(roll.damage, roll.isCrit, hitPoint);
}

void BaseWeapon::Strike(IKillable& target) const {
    target.TakeDamage(RollHit(target.GetTransform()->Position()));
}

DamageSourceInfo BaseWeapon::GetDamageSourceInfo() const {
    return DamageSourceInfo::FromTurret(parentTurret.Get());
}

void BaseWeapon::PopulateProjectileSource(BaseProjectileData& data) const {
    data.sourceClass = classType;
    data.source = parentTurret ? parentTurret->Owner() : Owner();
    data.damageSource = GetDamageSourceInfo();
}

bool BaseWeapon::Launch(ProjectileType type, BaseProjectileData& data) const {
    PopulateProjectileSource(data);
    return SpawnManager::Launch(type, data);
}

void BaseWeapon::BoostDamage(float percent, float duration) {
    boost.Cancel();
    percentBoostDamage = percent;
    boost = Start(After(duration, [this] { percentBoostDamage = 0; }));
}

void BaseWeapon::HandleLoopSfx(EClipType clip, bool isActive) {
    const Ref<GameManager> game = GameManager::Instance();
    const bool isRunning = game && game->GameState() == GameState::Play && Time::Scale() > 0;
    if (!isActive || !isRunning) return StopPlayingSfx();
    if (_eventInstance.IsValid()) return;
    const Ref<app::SoundManager> sounds = app::SoundManager::Instance();
    if (!sounds || sounds->MutedSfx()) return;
    _eventInstance = sounds->GetEventInstance(clip);
    _eventInstance.Start();
}

void BaseWeapon::StopPlayingSfx() {
    _eventInstance.Stop(StopMode::Immediate);
    _eventInstance.Release();
    _eventInstance.ClearHandle();
}

} // namespace battle
