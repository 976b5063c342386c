/*
 * Waits until it is ready, finds a target, snaps the head and the fire effect to it, and launches
 * a salvo.
 */
#include "battle/turrets/weapons/guns/SkygrounndWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/towers/TurretStats.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(SkygrounndWeapon)

void SkygrounndWeapon::OnFrame() {
    if (!IsOnDuty() || !CanPerformAction() || !BookShotAndFindTarget()) return;
    // Dropping the height keeps the head level even when the target is high above.
    const Quat facing = LookRotation(WithY(Normalized(ToTarget()), 0));
    Head()->SetRotation(facing);
    fireParticle->GetTransform()->SetRotation(facing);
    Action();
}

void SkygrounndWeapon::Action() {
    HandleActionFeedback();
    app::PlaySfx(EClipType::LauncherFire);
    // The tier's list sets the size of the salvo: three points send three missiles.
    for (const Ref<Transform>& point : AtTier(skyguardFirePoints, upgradeLevel).firePoints) {
        SkygroundProjectileData missile;
        missile.startPosition = point->Position();
        missile.target = CurrentTarget->GetTransform();
        // Called for each missile, so every one has its own critical roll.
        missile.damage = CalculateCrit();
        missile.range = kShotHitRadius;
        Launch(projectileType, missile);
    }
    if (animator) animator->Play("Shoot");
    fireParticle->Play();
}

} // namespace battle
