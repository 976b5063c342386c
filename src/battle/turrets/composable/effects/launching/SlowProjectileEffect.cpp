#include "battle/turrets/composable/effects/launching/SlowProjectileEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(SlowProjectileEffect)

void SlowProjectileEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    const Ref<Transform> point = context.AtView(firePoints);
    if (!point) return;
    FrostGunProjectileData shot;
    shot.startPosition = point->Position();
    shot.target = targets.Primary;
    shot.damage = context.CalculateCrit(targets.Primary);
    shot.range = hitRange;
    shot.slowDownPercentage = context.SlowPercent;
    if (!Launch(context, shot)) return;

    if (const Ref<ParticleSystem> burst = context.AtView(attackParticles)) burst->Play();
    recoiling = Settled(context.AtView(recoilParts));
    TweenUtils::DOPunchLocalPosition(recoiling, {0, 0, -0.02f}, 1, {.ease = Ease::OutBack});
    TweenUtils::DOPunchScale(recoiling, {0.2f, 0, 0.2f}, 0.3f);
    app::PlaySfx(EClipType::FrostGunFire);
}

void SlowProjectileEffect::Stop(const WeaponContext&) {
    Settled(std::exchange(recoiling, {}));
}

} // namespace battle
