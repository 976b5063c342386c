#include "battle/damage/feedback/FloatingDmgView.h"

#include "battle/damage/CalculateDamage.h"
#include "data/AppData.h"
#include "data/design/battle/BattleResources.h"

namespace battle {
namespace {

constexpr Color kHealColor = Color::Green();
/// A number starts over its unit's health bar, so that the unit stays in sight.
constexpr float kLift = 0.75f;

Color ColorOfHit(bool isCrit, ClassType sourceClass, ClassType targetClass) {
    const DamageColorConfig& colors = *AppData::Instance()->damageColorConfig;
    if (isCrit) return colors.GetCritDamageColor().DamageColor;
    const int percent = CalculateDamage::GetClassModifierPercent(sourceClass, targetClass);
    return colors.GetDamageColorByValue(static_cast<float>(percent)).DamageColor;
}

} // namespace

REGISTER_COMPONENT(FloatingDmgView)

void FloatingDmgView::ShowDamageText(Vec3 position, int damage, bool isCrit, ClassType sourceClass,
                                     ClassType targetClass) {
    if (damage > 0) Count(damage, position + kUp * kLift, isCrit, ColorOfHit(isCrit, sourceClass, targetClass));
}

void FloatingDmgView::ShowHealText(Vec3 position, int amount) {
    if (amount > 0) Count(amount, position, false, kHealColor);
}

} // namespace battle
