/*
 * Turns the head to a kept target and fires once the weapon is both ready and aimed.
 */
#include "battle/turrets/weapons/guns/CannonWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/towers/TurretStats.h"

namespace battle {

namespace {
constexpr float kAimDegrees = 10;
}

REGISTER_COMPONENT(CannonWeapon)

void CannonWeapon::OnFrame() {
    if (!IsOnDuty() || !KeepOrFindTarget()) return;
    TurnHeadTo(LookRotation(Normalized(ToTarget())));
    // A ready cannon holds its shot until the head is within 10 degrees. `MarkFired` is not
    // reached before then, so the shot is not used up by waiting.
    if (!CanPerformAction() || Angle(Head()->Forward(), ToTarget()) >= kAimDegrees) return;
    MarkFired();
    Action();
}

void CannonWeapon::Action() {
    HandleActionFeedback();
    app::PlaySfx(EClipType::CannonFire);
    FlashMuzzle();
    barrelRecoil.Play(AtTier(barrels, upgradeLevel));

    CannonProjectileData shell;
    shell.startPosition = FirePoint()->Position();
    shell.target = CurrentTarget->GetTransform();
    shell.damage = CalculateCrit();
    shell.damageRange = kShotHitRadius;
    Launch(projectileType, shell);
}

} // namespace battle
