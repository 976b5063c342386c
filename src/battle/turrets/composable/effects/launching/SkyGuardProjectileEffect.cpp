#include "battle/turrets/composable/effects/launching/SkyGuardProjectileEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(SkyGuardProjectileEffect)

void SkyGuardProjectileEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    if (firePointGroups.empty()) return;
    const std::vector<Ref<Transform>>& points = context.AtView(firePointGroups).firePoints;
    SkygroundProjectileData shot;
    shot.target = targets.Primary->GetTransform();
    shot.damage = context.CalculateCrit(targets.Primary);
    shot.range = hitRange;
    for (const Ref<Transform>& point : points) {
        shot.startPosition = point->Position();
        if (!Launch(context, shot)) return;
        shot.damage = {};
    }

    if (animator) animator->Play("Shoot");
    if (fireParticle) {
        if (!points.empty()) MoveOnto(fireParticle, points.front());
        fireParticle->Play();
    }
    app::PlaySfx(EClipType::LauncherFire);
}

} // namespace battle
