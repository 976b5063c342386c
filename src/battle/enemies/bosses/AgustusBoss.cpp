/*
 * Counts the attacks shown against a target; with a rageCount of 5, the sixth is the raging one
 * and makes the hitbox strike an area. The hit callback of the Push animation then ends the rage.
 */
#include "battle/enemies/bosses/AgustusBoss.h"

#include "battle/damage/Hitbox.h"

namespace battle {

REGISTER_COMPONENT(AgustusBoss)

void AgustusBoss::Init(const BossData& data, int path, const BossLevelData* levelRow) {
    BaseBoss::Init(data, path, levelRow);
    // Doubles as the reset, so a boss initialised again starts with no charge.
    EndRage();
}

void AgustusBoss::ShowAttack() {
    if (!CurrentTarget() || isRaging) return;
    if (readyToRage) {
        isRaging = true;
        hitbox->SetIsAreaAttacker(true);
        PlayAction(AnimationType::Push, rageDuration, [this] {
            PlayMuzzle();
            EndRage();
        });
        return;
    }
    PlayAction(AnimationType::Attack, FireRate);
    triggeredRage = std::min(triggeredRage + 1, rageCount);
    readyToRage = triggeredRage >= rageCount;
    ShowCharge(triggeredRage, rageCount);
}

void AgustusBoss::EndRage() {
    hitbox->SetIsAreaAttacker(false);
    readyToRage = false;
    isRaging = false;
    triggeredRage = 0;
    ShowCharge(0, rageCount);
}

} // namespace battle
