#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Image;
} // namespace engine

namespace menu {

ENUM(MenuTabButtonState, None = 0, Unlocked = 1, Locked = 2)

/// Shows a padlock on a locked button of the bottom bar. The bar itself sets every other icon.
class MenuTabButton : public Component {
public:
    void SetState(MenuTabButtonState state);
    MenuTabButtonState CurrentState() const { return currentState; }

private:
    Ref<Image> buttonIcon;
    FIELDS(buttonIcon)

    MenuTabButtonState currentState = MenuTabButtonState::None;
};

} // namespace menu
