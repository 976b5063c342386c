#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace battle {

class FloatingDmgView;

/// Where enemies and bosses send the numbers of their hits. They ask `FeedbackManager::ShowDamageText` first.
class VfxFloatingTextManager : public SceneSingleton<VfxFloatingTextManager> {
public:
    void ShowDamageText(Vec3 position, int damage, bool isCrit, ClassType sourceClass, ClassType targetClass);
    void ShowHealText(Vec3 position, int amount);

private:
    Ref<FloatingDmgView> floatingDmgView;
    FIELDS(floatingDmgView)
};

} // namespace battle
