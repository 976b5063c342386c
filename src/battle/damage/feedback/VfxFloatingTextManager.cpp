/*
 * Forwards the numbers of hits and heals unchanged to the view assigned in the component's fields,
 * so that callers need only this scene-wide service and not the view itself.
 */
#include "battle/damage/feedback/VfxFloatingTextManager.h"

#include "battle/damage/feedback/FloatingDmgView.h"

namespace battle {

REGISTER_COMPONENT(VfxFloatingTextManager)

void VfxFloatingTextManager::ShowDamageText(Vec3 position, int damage, bool isCrit, ClassType sourceClass,
                                            ClassType targetClass) {
    floatingDmgView->ShowDamageText(position, damage, isCrit, sourceClass, targetClass);
}

void VfxFloatingTextManager::ShowHealText(Vec3 position, int amount) {
    floatingDmgView->ShowHealText(position, amount);
}

} // namespace battle
