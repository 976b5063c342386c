/*
 * Looks for towers in range until the first are found, then plays a Push whose hit callback
 * destroys them. canRemoveTurrets spends the single chance, which Init gives back;
 * isRemovingTurrets holds off walking and ordinary attacks until the callback.
 */
#include "battle/enemies/bosses/RiftWalkerBoss.h"

#include "battle/turrets/towers/TurretManager.h"

namespace battle {

REGISTER_COMPONENT(RiftWalkerBoss)

void RiftWalkerBoss::Init(const BossData& data, int path, const BossLevelData* levelRow) {
    BaseBoss::Init(data, path, levelRow);
    isRemovingTurrets = false;
    canRemoveTurrets = true;
    pushEffect->SetActive(false);
}

void RiftWalkerBoss::DoLogic() {
    if (canRemoveTurrets && TurretManager::Instance()->IsTurretInRange(GetTransform(), destructionRadius)) {
        canRemoveTurrets = false;
        isRemovingTurrets = true;
        PlayAction(AnimationType::Push, pushDuration, [this] { DestroyTowers(); });
    }
    if (!isRemovingTurrets) BaseBoss::DoLogic();
}

void RiftWalkerBoss::DestroyTowers() {
    // The clip loops, and a boss that was removed without dying goes on playing it.
    if (!std::exchange(isRemovingTurrets, false) || IsDead()) return;
    // Drops the rest of the Push wait, so the boss can act again on the next frame.
    AttackTimer = 0;
    rift.Release(*this, pushEffect, pushEffectDuration);
    TurretManager::Instance()->DestroyTurretsInRange(GetTransform(), destructionRadius, turretCount);
}

} // namespace battle
