#include "menu/shell/bars/RightUI.h"

#include "menu/shell/bars/QuestHubUI.h"

namespace menu {

REGISTER_COMPONENT(RightUI)

void RightUI::InitView() {
    questHubUI->InitView();
}

} // namespace menu
