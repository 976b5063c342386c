/*
 * Strikes all listed targets, slows the survivors, then shakes the spikes once for the whole shot.
 */
#include "battle/turrets/composable/effects/direct/SpikeAreaEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(SpikeAreaEffect)

void SpikeAreaEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    for (const Ref<IKillable>& target : targets.All) {
        if (!Strike(context, target) || !IsLiving(target)) continue;
        // A survivor without an active mover is not slowed, yet still gets the freeze visual for
        // the same time.
        if (const Ref<BaseMover> mover = target->GetActiveMover()) mover->SlowDown(context.SlowPercent, slowDuration);
        target->ApplyVisualEffect(EnemyVfxType::Freeze, slowDuration);
    }
    // The shake and the sound come even when no target was hit.
    TweenUtils::DOShakePosition(Settled(context.AtView(spikeGroups)), 0.2f, kUp / 14.0f, {.ease = Ease::OutBack});
    app::PlaySfx(EClipType::SpikeFire);
}

} // namespace battle
