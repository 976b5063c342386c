#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
} // namespace engine

namespace menu {

/// The parts of a button at the side of the battle tab.
class SideButton : public Component {
public:
    Ref<SceneObject> root;
    Ref<Image> icon;
    OptionalRef<SceneObject> badge;
    Ref<Button> button;
    FIELDS(root, icon, badge, button)
};

} // namespace menu
