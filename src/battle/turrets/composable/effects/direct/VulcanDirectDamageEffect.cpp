/*
 * Deals its hit to the primary target with no projectile in between, and dresses it up with muzzle
 * fire, recoil and spinning barrels. `Execute` switches the muzzle fire on, `Tick` keeps it at the
 * fire point and `Stop` switches it off.
 */
#include "battle/turrets/composable/effects/direct/VulcanDirectDamageEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(VulcanDirectDamageEffect)

void VulcanDirectDamageEffect::Tick(const WeaponContext& context, const TargetSet&) {
    MoveOnto(firingParticle, context.AtView(firePoints));
}

void VulcanDirectDamageEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    Strike(context, targets.Primary);
    if (firingParticle) firingParticle->SetActive(true);
    Recoil(context);
    app::PlaySfx(EClipType::VulcanFire);
}

void VulcanDirectDamageEffect::Recoil(const WeaponContext& context) const {
    // Settled once for both shakes: doing it again between them would end the first.
    const Ref<Transform> part = Settled(context.AtView(recoilParts));
    const TweenOptions rattle{.ease = Ease::OutBack, .vibrato = 1};
    TweenUtils::DOShakePosition(part, 0.12f, 0.04f, rattle);
    TweenUtils::DOShakeRotation(part, 0.12f, 0.3f, rattle);
    // A full turn brings the barrels back to where they began. If the next shot comes within the
    // 0.25 s, settling finishes the old turn first, so the angles do not add up to a drift.
    TweenUtils::DOLocalRotate(Settled(context.AtView(rotatingBarrels)), kUp * BarrelRotationAngle,
                              BarrelRotationDuration, RotateMode::LocalAxisAdd, {.ease = Ease::Linear});
}

void VulcanDirectDamageEffect::Stop(const WeaponContext&) {
    if (firingParticle) firingParticle->SetActive(false);
}

} // namespace battle
