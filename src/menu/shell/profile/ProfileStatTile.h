#pragma once

#include "menu/shell/profile/ProfileTiles.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

/// One figure of the profile under its title.
class ProfileStatTile : public Component {
public:
    void UpdateView(const ProfileTileDto& tile);

private:
    Ref<Image> outerIcon;
    Ref<Text> firstStatTitleText, firstStatText;
    FIELDS(outerIcon, firstStatTitleText, firstStatText)
};

} // namespace menu
