#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Image;
} // namespace engine

namespace menu {

ENUM(MenuTabButtonState, None = 0, Unlocked = 1, Locked = 2)

/// Lays a small padlock over the faded picture of a locked tab. The bar itself sets every other icon.
class MenuTabButton : public Component {
public:
    void SetState(MenuTabButtonState state);
    MenuTabButtonState CurrentState() const { return currentState; }

private:
    Ref<Image> buttonIcon;
    Ref<SceneObject> lockedIcon;
    FIELDS(buttonIcon, lockedIcon)

    MenuTabButtonState currentState = MenuTabButtonState::None;
};

} // namespace menu
