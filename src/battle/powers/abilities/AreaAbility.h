#pragma once

#include "battle/powers/abilities/BaseAbility.h"

namespace battle {

class IKillable;

/// An ability that acts within its `Radius` of where it lands. Its marker and its effects are authored for a radius
/// of 1.
class AreaAbility : public BaseAbility {
public:
    void SetAbilityPosition(Vec3 point) override;

protected:
    void RefreshData() override;

    /// Whether the unit lives and, heights aside, is inside the radius.
    bool Covers(const IKillable& unit) const;
    void Hurt(IKillable& unit, float amount) const;

private:
    Ref<Transform> content;
    /// Of the ability's own position above the board.
    float height = 0;
    FIELDS(content, height)
};

} // namespace battle
