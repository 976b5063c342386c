#pragma once

#include "battle/damage/IKillable.h"
#include "foundation/Prelude.h"

namespace battle {

class MainHall;

/// Stands in for the main hall as a target: the hall's own hurtbox is hidden from every attacker.
class MainHallDamageHelper : public Component, public IKillable {
public:
    void TakeDamage(const DamageDto& hit) override;
    void Die() override;
    bool IsDead() const override;
    Ref<Transform> GetTransform() const override;
    ClassType GetClassType() const override { return ClassType::None; }
    bool IsMainHall() const override { return true; }

private:
    Ref<MainHall> hall;
    FIELDS(hall)
};

} // namespace battle
