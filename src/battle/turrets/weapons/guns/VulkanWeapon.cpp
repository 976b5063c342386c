/*
 * Damages its target directly at each booked shot, and dresses this up with a particle stream, a
 * spinning barrel and a shaking head.
 */
#include "battle/turrets/weapons/guns/VulkanWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/towers/TurretStats.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(VulkanWeapon)

void VulkanWeapon::OnFrame() {
    if (!IsOnDuty()) return;
    TrackTarget();
    if (CurrentTarget) MoveToFirePoint(*particle->GetTransform());
    if (!CanPerformAction()) return;
    // Switched only when a shot is due, so the stream runs on between shots and stops at the first
    // search that finds nobody.
    particle->SetActive(BookShotAndFindTarget());
    if (CurrentTarget) Fire();
}

void VulkanWeapon::Fire() {
    using namespace TweenUtils;
    app::PlaySfx(EClipType::VulcanFire);
    Strike(*CurrentTarget);
    DOLocalRotate(AtTier(rotatingBarrels, upgradeLevel), kUp * barrelRotationAngle, barrelRotationDuration,
                  RotateMode::LocalAxisAdd, {.ease = Ease::Linear});
    const TweenOptions shake{.ease = attackShakeEase, .vibrato = attackShakeVibrato};
    // Has to come before both shakes, or it would end them too.
    DOKill(Head(), true);
    DOShakePosition(Head(), attackShakeDuration, attackPositionShake, shake);
    DOShakeRotation(Head(), attackShakeDuration, attackRotationShake, shake);
}

} // namespace battle
