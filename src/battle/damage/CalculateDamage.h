#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

/// The arithmetic that all attackers share: critical hits and class advantage.
namespace battle::CalculateDamage {

inline constexpr int StrongModifierPercent = 20;
inline constexpr int WeakModifierPercent = -20;

struct Roll {
    float damage = 0;
    bool isCrit = false;
};

/// `critChance` is a percent; a critical hit doubles the damage.
Roll ApplyCritical(float damage, float critChance);
float ApplyClassAdvantage(float damage, ClassType source, ClassType target);
/// Vanguard beats Swift, Swift beats Elemental, and Elemental beats Vanguard.
int GetClassModifierPercent(ClassType source, ClassType target);

} // namespace battle::CalculateDamage
