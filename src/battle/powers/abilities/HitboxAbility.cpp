#include "battle/powers/abilities/HitboxAbility.h"

#include "battle/damage/Hitbox.h"

namespace battle {
namespace {

constexpr float kSecondsBetweenStrikes = 1;

} // namespace

REGISTER_COMPONENT(HitboxAbility)

void HitboxAbility::RefreshData() {
    AreaAbility::RefreshData();
    ArmHitbox();
}

void HitboxAbility::ArmHitbox() {
    hitbox->Init(StrikeDamage(), Radius(), kSecondsBetweenStrikes, ClassType::None, GetDamageSourceInfo(), Owner());
}

void HitboxAbility::AbilityAction() {
    AreaAbility::AbilityAction();
    // Arming restarts its timer, so every use strikes as it lands.
    ArmHitbox();
    hitbox->SetEnabled(true);
}

void HitboxAbility::DeactiveAbility() {
    AreaAbility::DeactiveAbility();
    hitbox->SetEnabled(false);
}

} // namespace battle
