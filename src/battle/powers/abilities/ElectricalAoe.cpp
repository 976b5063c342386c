#include "battle/powers/abilities/ElectricalAoe.h"

#include "battle/damage/Hitbox.h"

namespace battle {

namespace {
constexpr float kRadius = 1;
}

REGISTER_COMPONENT(ElectricalAoe)

void ElectricalAoe::Init(float damage, float fireRate, const DamageSourceInfo& source) {
    hitbox->Init(damage, kRadius, fireRate, ClassType::None, source, Owner());
}

void ElectricalAoe::OnEnabled() {
    vfx->SetActive(true);
    hitbox->SetEnabled(true);
}

void ElectricalAoe::OnDisabled() {
    hitbox->SetEnabled(false);
}

} // namespace battle
