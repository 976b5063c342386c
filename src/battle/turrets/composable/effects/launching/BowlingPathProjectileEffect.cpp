/*
 * Rolls a ball along the run of road that the provider found, with damage and stun fixed at
 * launch. Without a run, or when the launch fails, neither the animation nor the sound plays.
 */
#include "battle/turrets/composable/effects/launching/BowlingPathProjectileEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "battle/turrets/composable/targets/ConnectedRoadDirectionTargetProvider.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(BowlingPathProjectileEffect)

void BowlingPathProjectileEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    const auto run = pathProvider->TryGetShot();
    if (!run) return;
    BowlingProjectileData shot;
    shot.startPosition = LaunchPosition(context, firePoint);
    // Worked out once against the primary target; the ball carries only the resulting amount.
    shot.damage = context.CalculateCrit(targets.Primary).damage;
    // Rolls at least one unit: a distance of 0.4 becomes 1, and 3 stays 3.
    shot.targetPosition = shot.startPosition + run->direction * std::max(1.0f, run->distance);
    shot.duration = context.StunDuration > 0 ? context.StunDuration : fallbackStunDuration;
    if (!Launch(context, shot, ProjectileType::Bowling)) return;

    PlayFeedback(context);
    app::PlaySfx(EClipType::BowlingFire);
}

void BowlingPathProjectileEffect::PlayFeedback(const WeaponContext& context) const {
    if (const Ref<Transform> door = Settled(context.AtView(doorParts))) {
        // Both parts start from full size, whatever scale an earlier tween left.
        door->SetLocalScale(Vec3(1));
        // Two yoyo cycles take the height from 1 to 0 and back, so the door ends as it began.
        TweenUtils::DOScale(door, Vec3(1, 0, 1), 0.5f,
                            {.ease = Ease::InOutQuart, .cycles = 2, .cycleMode = CycleMode::Yoyo});
    }
    if (const Ref<Transform> body = Settled(context.AtView(bodyParts))) {
        body->SetLocalScale(Vec3(1));
        TweenUtils::DOShakeScale(body, 0.9f, Vec3(0.2f, 0.2f, 0));
    }
}

} // namespace battle
