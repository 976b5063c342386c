#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

ENUM(TabButtonState, Selected = 0, Unselected = 1)

/// A tab of a paged popup: an icon at rest, and a larger tab with its name while it is selected.
class TabButtonView : public Component {
public:
    void UpdateView(TabButtonState state);
    Ref<Button> GetButton() const { return button; }

private:
    Ref<Button> button;
    Ref<Text> tabText;
    Ref<Image> tabIcon;
    Ref<Image> backgroundImage;
    float widthMultiplier = 1.25f;
    float heightMultiplier = 1.1f;
    Sprite unselectedSprite, selectedSprite;
    FIELDS(button, tabText, tabIcon, backgroundImage, widthMultiplier, heightMultiplier, unselectedSprite,
           selectedSprite)

    std::optional<Vec2> defaultSize;
};

} // namespace menu
