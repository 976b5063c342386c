/*
 * Stuns and hurts enemies within half a unit of the ball at each fixed step. RollingShot supplies
 * the movement and the road check, and calls Sweep after each move.
 */
#include "battle/turrets/shots/rolling/BowlingProjectile.h"

#include "app/sound/SoundManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/turrets/composable/targets/HurtboxTargetScanner.h"

namespace battle {

REGISTER_COMPONENT(BowlingProjectile)

void BowlingProjectile::Init(const BaseProjectileData& data) {
    const auto& shot = data.As<BowlingProjectileData>();
    damage = shot.damage;
    damageSource = shot.damageSource;
    Load(shot);
}

void BowlingProjectile::Sweep() {
    const Vec3 position = GetTransform()->Position();
    HurtboxTargetScanner::CollectAround(position, enemyLayer, targetType, hurtBoxBuffer, 0, SPHERE_RADIUS);
    for (const Ref<Hurtbox>& hurtbox : hurtBoxBuffer) {
        // An earlier hit may have taken it off the field.
        if (!hurtbox || !hurtbox->IsActive()) continue;
        if (DistanceTo(hurtbox->GetTransform()->Position()) >= SPHERE_RADIUS) continue;
        // A killable that is not a BaseEnemy gives an empty reference here and is passed over.
        const Ref<BaseEnemy> enemy = hurtbox->Killable().As<BaseEnemy>();
        // No list of earlier victims is kept here, so an enemy that stays in reach gets Stun again
        // on the next step.
        if (enemy && !enemy->IsDead() && SharesKind(enemy->GetTargetType(), targetType))
            enemy->Stun(stunDuration, damage, damageSource);
    }
}

void BowlingProjectile::OnEnd() {
    app::PlaySfx(EClipType::MortarExplode);
    RollingShot::OnEnd();
}

} // namespace battle
