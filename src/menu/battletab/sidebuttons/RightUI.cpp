/*
 * Passes its setup on to the quest hub that it holds.
 */
#include "menu/battletab/sidebuttons/RightUI.h"

#include "menu/battletab/sidebuttons/QuestHubUI.h"

namespace menu {

REGISTER_COMPONENT(RightUI)

void RightUI::InitView() {
    questHubUI->InitView();
}

} // namespace menu
