#include "battle/turrets/composable/effects/launching/WindBlowerPathProjectileEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/feedback/BaseWeaponFeedback.h"
#include "battle/turrets/composable/targets/ForwardBoxTargetProvider.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/weapons/WeaponRules.h"
#include "data/CurrentSave.h"

namespace battle {

namespace {
constexpr float kShortestTravel = 0.1f;
} // namespace

REGISTER_COMPONENT(WindBlowerPathProjectileEffect)

void WindBlowerPathProjectileEffect::Bind(const WeaponContext& context) {
    if (feedback) feedback->Bind(context);
}

void WindBlowerPathProjectileEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    const std::optional<Vec3> direction = targetProvider->TryGetShotDirection();
    if (!direction) return;
    WindBlowerProjectileData shot;
    shot.startPosition = LaunchPosition(context, firePoint);
    shot.damage = context.CalculateCrit(targets.Primary).damage;
    shot.targetPosition = shot.startPosition + *direction * std::max(kShortestTravel, projectileTravelDistance);
    shot.duration = context.StunDuration > 0 ? context.StunDuration : fallbackStunDuration;
    shot.pushForce = PushForce(context);
    if (!Launch(context, shot, ProjectileType::WindBlower)) return;

    if (feedback) feedback->PlayAttack(context.LevelView(), {});
    app::PlaySfx(EClipType::WindBlowerFire);
}

void WindBlowerPathProjectileEffect::Stop(const WeaponContext&) {
    if (feedback) feedback->StopAttack();
}

float WindBlowerPathProjectileEffect::PushForce(const WeaponContext& context) const {
    if (!useLegacyProgressionPushFormula || !context.Turret || !FindHub()) return context.PushForce;
    const TurretItemPtr card = CurrentPlayerData().GetTurretItemByType(context.Turret->TurretType());
    return card ? GustForce(context.PushForce, card->level) : context.PushForce;
}

} // namespace battle
