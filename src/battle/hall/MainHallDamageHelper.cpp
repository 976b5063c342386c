#include "battle/hall/MainHallDamageHelper.h"

#include "battle/hall/MainHall.h"

namespace battle {

REGISTER_COMPONENT(MainHallDamageHelper)

void MainHallDamageHelper::TakeDamage(const DamageDto& hit) {
    hall->TakeDamage(hit);
}

void MainHallDamageHelper::Die() {
    hall->Die();
}

bool MainHallDamageHelper::IsDead() const {
    return hall->IsDead();
}

Ref<Transform> MainHallDamageHelper::GetTransform() const {
    return hall->GetTransform();
}

} // namespace battle
