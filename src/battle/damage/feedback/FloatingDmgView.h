#pragma once

#include "battle/damage/feedback/FloatingTextSpawner.h"
#include "data/enums/CardTypes.h"

namespace battle {

/// Floating damage numbers, coloured by critical hit and class advantage. An amount of 0 or less shows nothing.
class FloatingDmgView : public FloatingTextSpawner {
public:
    void ShowDamageText(Vec3 position, int damage, bool isCrit, ClassType sourceClass, ClassType targetClass);
    void ShowHealText(Vec3 position, int amount);
};

} // namespace battle
