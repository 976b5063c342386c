/*
 * Fires a shell at the primary target's transform, with the critical hit worked out before launch.
 * Muzzle effects, recoil and sound follow only once the shell is really on its way.
 */
#include "battle/turrets/composable/effects/launching/CannonProjectileEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(CannonProjectileEffect)

void CannonProjectileEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    const Ref<Transform> point = context.AtView(firePoints);
    // Without a fire point in this view there is no shot at all.
    if (!point) return;
    CannonProjectileData shot;
    shot.startPosition = point->Position();
    shot.target = targets.Primary->GetTransform();
    shot.damage = context.CalculateCrit(targets.Primary);
    shot.damageRange = damageRadius;
    if (!Launch(context, shot)) return;

    MoveOnto(muzzleVfx, point);
    if (muzzleParticle) muzzleParticle->Play();
    Recoil(context.AtView(recoilParts));
    app::PlaySfx(EClipType::CannonFire);
}

void CannonProjectileEffect::Recoil(Ref<Transform> part) {
    if (!part) return;
    // Finishes the previous recoil first. A punch begun halfway through another would take the
    // displaced pose as its rest, and the part would creep away shot by shot.
    recoilSequence.Complete();
    recoilSequence = Sequence::Create(this)
                         .Chain(TweenUtils::DOPunchLocalPosition(part, {0, 0, 0.4f}, 0.5f, {.ease = Ease::InBack}))
                         .Group(TweenUtils::DOPunchScale(part, {0.4f, 0.08f, -0.4f}, 0.4f, {.ease = Ease::OutCubic}));
}

} // namespace battle
