/*
 * Turns an attack into a projectile: a strike leads to OnAttackEvent, which takes a projectile
 * from the spawn manager, places and aims it, has the subclass load its record and then launches
 * it. The kinds differ in the record they fill in. The heavy bomber also replaces the timing,
 * letting its wing animation choose the moment of the strike.
 */
#include "battle/enemies/units/kinds/ShootingEnemies.h"

#include "battle/damage/Hitbox.h"
#include "battle/damage/shots/BaseProjectile.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/enemies/animation/FlyingWingTweenAnimator.h"
#include "battle/enemies/spawning/SpawnManager.h"

namespace battle {

namespace {
constexpr float kArrowDamageRange = 0.1f;

// Fills in the fields that the records share; the caller adds damage, and range or speed where its
// record needs them.
template <class Record>
Record AimedFrom(const BaseEnemy& shooter, Vec3 start) {
    Record record;
    record.startPosition = start;
    record.target = shooter.Target();
    record.sourceClass = shooter.GetClassType();
    record.source = shooter.Owner();
    return record;
}
} // namespace

REGISTER_COMPONENT(ShootingEnemy)
REGISTER_COMPONENT(RangerEnemy)
REGISTER_COMPONENT(LaserDroneEnemy)
REGISTER_COMPONENT(HeavyBomberEnemy)

void ShootingEnemy::Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) {
    fireTimer = 0;
    BaseEnemy::Spawn(position, data, enemyLevel, path, epic, id);
}

void ShootingEnemy::AttackAction() {
    FaceAttackTarget(false);
    // With an animator the timer stays out of it, so that a shot isn't fired twice.
    if (!usesAnimator && IsAttackDue(fireTimer)) Strike();
}

void ShootingEnemy::OnAttackEvent() {
    // The target may be gone by the moment of the hit, and FireProjectile uses it unchecked.
    if (Target()) FireProjectile();
}

void ShootingEnemy::FireProjectile() {
    const Ref<BaseProjectile> projectile = SpawnManager::Instance()->SpawnProjectile(projectileType);
    // Without a projectile the shot is simply lost; the timer isn't turned back.
    if (!projectile) return;
    projectile->GetTransform()->SetPosition(firePoint->Position());
    projectile->GetTransform()->LookAt(Target()->Position());
    Load(*projectile);
    projectile->Action();
}

void RangerEnemy::Load(BaseProjectile& projectile) {
    auto record = AimedFrom<RangerProjectileData>(*this, firePoint->Position());
    record.damage = {damage, false};
    record.damageRange = kArrowDamageRange;
    projectile.Init(record);
}

void LaserDroneEnemy::Load(BaseProjectile& projectile) {
    auto record = AimedFrom<LaserDroneProjectileData>(*this, firePoint->Position());
    record.damage = damage;
    record.speed = projectileSpeed;
    projectile.Init(record);
}

void HeavyBomberEnemy::Load(BaseProjectile& projectile) {
    auto record = AimedFrom<HeavyBomberProjectileData>(*this, firePoint->Position());
    record.damage = damage;
    record.damageRange = damageRadius;
    record.speed = projectileSpeed;
    projectile.Init(record);
}

void HeavyBomberEnemy::Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) {
    ShootingEnemy::Spawn(position, data, enemyLevel, path, epic, id);
    hitbox->SetDamageEnabled(false);
}

void HeavyBomberEnemy::OnSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> /*skinAnimator*/) {
    wingAnimator = skin->GetComponentInChildren<FlyingWingTweenAnimator>(true);
}

void HeavyBomberEnemy::AttackActionStart() {
    // A swing cut short before its finish callback would otherwise leave this set and block later
    // swings. The cooldown is kept, so breaking off an attack doesn't shorten the wait.
    isAttacking = false;
    FaceAttackTarget(true);
}

void HeavyBomberEnemy::AttackAction() {
    FaceAttackTarget(false);
    // An animated skin without wings strikes through OnAttackClipHit instead.
    if (usesAnimator && !wingAnimator) return;
    fireTimer -= Time::Delta();
    if (fireTimer > 0 || isAttacking) return;
    BetterDebug::Log("<color=yellow>[HeavyBomber] Cooldown complete! wingAnimator found: {}</color>",
                     wingAnimator ? "True" : "False");
    // Carries a small overrun into the next wait: at -0.1 with a fire rate of 2, it becomes 1.9.
    // The floor of 0 stops a long swing from building up a debt of shots.
    fireTimer = std::max(fireTimer + FireRate(), 0.0f);
    if (!wingAnimator) {
        Strike();
        return;
    }
    // Set before the animation starts, so that a finish callback that comes at once isn't
    // overwritten.
    isAttacking = true;
    wingAnimator->PlayAttackAnimation([this] { Strike(); }, [this] { isAttacking = false; });
}

void HeavyBomberEnemy::OnAttackClipHit() {
    // With wings, the swing's own callback strikes, and a clip hit would add a second bomb.
    if (!wingAnimator) Strike();
}

void HeavyBomberEnemy::OnAttackEvent() {
    BaseEnemy::OnAttackEvent();
    ShootingEnemy::OnAttackEvent();
}

} // namespace battle
