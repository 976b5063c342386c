/*
 * Throws a projectile along the path that the provider reports at the moment of the shot, whatever
 * targets were passed in. Without a path nothing happens.
 */
#include "battle/turrets/composable/effects/launching/BoomerangPathProjectileEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "battle/turrets/composable/targets/ProjectilePathTargetProvider.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(BoomerangPathProjectileEffect)

void BoomerangPathProjectileEffect::Execute(const WeaponContext& context, const TargetSet&) {
    const auto run = pathProvider->TryGetCurrentPath();
    if (!run) return;
    BoomerangProjectileData shot;
    shot.startPosition = LaunchPosition(context, firePoint);
    shot.direction = run->direction;
    shot.tileCount = run->tileCount;
    shot.speed = projectileSpeed;
    // Plain damage, sent along with the crit chance, since no critical hit is worked out before
    // the throw.
    shot.damage = context.Damage;
    shot.radius = hitRadius;
    shot.critChance = context.CritChance;
    shot.sourceClassType = context.SourceClass();
    shot.targetType = TargetType::Air;
    // The head punch and the sound belong to a real throw, so a failed launch stays silent and
    // still.
    if (!Launch(context, shot)) return;

    TweenUtils::DOPunchScale(Settled(context.AtView(headParts)), headPunchScale, headPunchDuration,
                             {.ease = Ease::OutElastic});
    app::PlaySfx(EClipType::BoomerangFire);
}

} // namespace battle
