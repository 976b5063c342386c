#pragma once

#include "battle/powers/abilities/AreaAbility.h"

namespace battle {

class Hitbox;

/// An area ability whose hitbox strikes once a second while it is active.
class HitboxAbility : public AreaAbility {
public:
    void DeactiveAbility() override;

protected:
    void AbilityAction() override;
    void RefreshData() override;
    virtual float StrikeDamage() const { return Damage(); }

    Ref<Hitbox> hitbox;
    FIELDS(hitbox)

private:
    void ArmHitbox();
};

} // namespace battle
