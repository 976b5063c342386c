/*
 * Both attack callbacks lead to one self-destruct, which releases the explosion object, kills the
 * unit and then starts the blast with the unit's damage. The blast reaches past the unit's range:
 * with the default margin, 2 becomes 2.5.
 */
#include "battle/enemies/units/kinds/DemolisherEnemy.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/Hitbox.h"

namespace battle {

namespace {
constexpr float kArmingSeconds = 0.1f;
constexpr float kExplosionSeconds = 0.5f;
} // namespace

REGISTER_COMPONENT(DemolisherEnemy)

void DemolisherEnemy::Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) {
    BaseEnemy::Spawn(position, data, enemyLevel, path, epic, id);
    hitbox->SetEnabled(false);
    StartRoutine(After(kArmingSeconds, [this] { hitbox->SetEnabled(true); }));
}

void DemolisherEnemy::SelfDestruct() {
    // The death check lets just one call set off the blast.
    if (IsDead() || IsAsleep()) return;
    explosion.Release(*this, explodeParticle->Owner(), kExplosionSeconds);
    app::PlaySfx(EClipType::DemolisherExplode);
    InstantDie();
    explodeParticle->Init(damage, Data().range + extraBlastReach, FireRate(), GetClassType(), Owner());
    explodeParticle->ForceTileAttack(mover->Paths(), GetTransform()->Position() - mover->Offset(), SpawnPoint());
}

} // namespace battle
