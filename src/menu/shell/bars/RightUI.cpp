#include "menu/shell/bars/RightUI.h"

#include "features/rewards/quests/hub/QuestHubUI.h"

namespace menu {

REGISTER_COMPONENT(RightUI)

void RightUI::InitView() {
    questHubUI->InitView();
}

} // namespace menu
