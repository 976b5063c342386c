#pragma once

#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/pager/TabScreen.h"

// The bottom bar's buttons, as the targets of steps.
namespace tutorial {

inline Ref<Button> ShopTab() {
    return menu::BottomMenuUI::Instance()->ShopButtonRect();
}

inline Ref<Button> CollectionTab() {
    return menu::BottomMenuUI::Instance()->CollectionButtonRect();
}

inline Ref<Button> BattleTab() {
    return menu::BottomMenuUI::Instance()->BattleButtonRect();
}

inline Ref<Button> SkillTab() {
    return menu::BottomMenuUI::Instance()->UpgradeSkillButtonRect();
}

} // namespace tutorial
