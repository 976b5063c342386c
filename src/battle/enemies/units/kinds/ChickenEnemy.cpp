/*
 * Walks or flies according to one test in Init: whether the mover set at that moment targets the
 * ground. Spawn makes the ground mover the default, so a flyer needs the air mover set after Spawn
 * and before the next Init. The ground mover must hold its speed and paths by then, because the
 * air mover copies them from it.
 */
#include "battle/enemies/units/kinds/ChickenEnemy.h"

#include "battle/damage/Health.h"
#include "battle/damage/Hitbox.h"
#include "battle/damage/Hurtbox.h"

namespace battle {

namespace {
constexpr float kPeckDamage = 1;
constexpr float kGroundHeight = 0.1f;
constexpr float kAirHeight = 1;
} // namespace

REGISTER_COMPONENT(ChickenEnemy)

void ChickenEnemy::Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) {
    simpleMover->SetTargetType(TargetType::Ground);
    flyingMover->SetTargetType(TargetType::Air);
    flyingMover->ResetForSpawn();
    mover = simpleMover;
    health->Init(kStartHealth);
    // The booster hands on an enemy's fire rate; a boss's chicken keeps this one.
    OverrideAttackSpeed(StatValue(data.stats, StatTypes::AttackSpeed));
    BaseEnemy::Spawn(position, data, enemyLevel, path, epic, id);
}

void ChickenEnemy::Init(const EnemyData& data) {
    // Read before the mover is reassigned below, as the old mover's target type is the sole record
    // of the form.
    const bool flies = mover->TargetType() != TargetType::Ground;
    const Vec3 position = GetTransform()->Position();
    simpleMover->SetEnabled(!flies);
    flyingMover->SetEnabled(flies);
    mover = flies ? AirMover() : GroundMover();
    if (flies) {
        flyingMover->SetSpeed(simpleMover->BaseSpeed());
        // The path index goes over one lower: 3 on the ground mover becomes 2 here.
        flyingMover->SetPaths(simpleMover->Paths(), simpleMover->Offset(), simpleMover->IndexOfPath() - 1);
    }
    GetTransform()->SetPosition(WithY(position, flies ? kAirHeight : kGroundHeight));
    hurtBox->targetType = flies ? TargetType::Air : TargetType::Ground;
    hitbox->detectTargetType = hurtBox->targetType;
    BaseEnemy::Init(data);
}

// The record's own value is ignored, so a damage stat of 40 still gives 1.
void ChickenEnemy::AssignStats(const StatData& stat) {
    if (stat.statType == StatTypes::Damage) damage = kPeckDamage;
}

} // namespace battle
