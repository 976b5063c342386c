#include "battle/powers/abilities/AreaAbility.h"

#include "battle/damage/IKillable.h"
#include "battle/ground/BoardGeometry.h"

namespace battle {

REGISTER_COMPONENT(AreaAbility)

void AreaAbility::SetAbilityPosition(Vec3 point) {
    GetTransform()->SetPosition(WithY(point, height));
    content->SetPosition(WithY(point, 0));
}

void AreaAbility::RefreshData() {
    content->SetLocalScale(Vec3(Radius()));
    if (selectZone) selectZone->GetTransform()->SetLocalScale(Vec3(Radius()));
}

bool AreaAbility::Covers(const IKillable& unit) const {
    return !unit.IsDead() && DistanceXZ(unit.GetTransform()->Position(), GetTransform()->Position()) < Radius();
}

void AreaAbility::Hurt(IKillable& unit, float amount) const {
    unit.TakeDamage(CreateDamageDto(amount, ClassType::None, false, unit.GetTransform()->Position()));
}

} // namespace battle
