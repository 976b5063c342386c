#include "battle/turrets/composable/effects/launching/MortarProjectileEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(MortarProjectileEffect)

void MortarProjectileEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    const Ref<Transform> point = context.AtView(firePoints);
    if (!point) return;
    MortarProjectileData shot;
    shot.startPosition = point->Position();
    shot.target = targets.Primary->GetTransform();
    shot.damage = context.CalculateCrit(targets.Primary);
    shot.damageRadius = damageRadius;
    if (!Launch(context, shot)) return;

    TweenUtils::DOPunchPosition(Settled(context.AtView(recoilParts)), kDown / 7.0f, 0.45f, {.ease = Ease::OutBack});
    app::PlaySfx(EClipType::MortarFire);
}

} // namespace battle
