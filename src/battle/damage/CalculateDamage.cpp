/*
 * Doubles damage on a critical roll and shifts it by a fifth for class matchups.
 * ApplyClassAdvantage looks up a signed percentage and scales by it, and neither step changes
 * shared figures.
 */
#include "battle/damage/CalculateDamage.h"

namespace battle::CalculateDamage {

namespace {
constexpr float kCriticalFactor = 2;

bool Beats(ClassType attacker, ClassType target) {
    return (attacker == ClassType::Vanguard && target == ClassType::Swift) ||
           (attacker == ClassType::Swift && target == ClassType::Elemental) ||
           (attacker == ClassType::Elemental && target == ClassType::Vanguard);
}
} // namespace

Roll ApplyCritical(float damage, float critChance) {
    const float chance = std::clamp(critChance, 0.0f, 100.0f);
    // A chance of 0 short-circuits, so no random number is drawn.
    const bool isCrit = chance > 0 && chance > Random::Range(0.0f, 100.0f);
    return {isCrit ? damage * kCriticalFactor : damage, isCrit};
}

int GetClassModifierPercent(ClassType source, ClassType target) {
    if (Beats(source, target)) return StrongModifierPercent;
    return Beats(target, source) ? WeakModifierPercent : 0;
}

float ApplyClassAdvantage(float damage, ClassType source, ClassType target) {
    const int percent = GetClassModifierPercent(source, target);
    // With 50 damage, a winning class gives 50 + 50 * 20 / 100 = 60, and a losing one 40.
    return percent == 0 ? damage : damage + damage * static_cast<float>(percent) / 100;
}

} // namespace battle::CalculateDamage
