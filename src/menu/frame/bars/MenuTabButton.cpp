/*
 * Stores a tab's state and shows the padlock only when locked; leaving that state hides the
 * padlock but does not restore the button's icon.
 */
#include "menu/frame/bars/MenuTabButton.h"

#include "data/AppData.h"
#include "data/design/menus/MenuResources.h"
#include "engine/ui/Image.h"

namespace menu {

REGISTER_COMPONENT(MenuTabButton)

void MenuTabButton::SetState(MenuTabButtonState state) {
    currentState = state;
    lockedIcon->SetActive(state == MenuTabButtonState::Locked);
    if (state == MenuTabButtonState::Locked)
        buttonIcon->SetSprite(AppData::Instance()->mainMenuThemeResources->lockIcon);
}

} // namespace menu
