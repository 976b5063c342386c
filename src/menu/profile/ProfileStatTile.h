#pragma once

#include "menu/frame/bars/ProfileTiles.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

/// One figure of the profile under its title.
class ProfileStatTile : public Component {
public:
    /// Shows the records on the first tiles, and hides the rest.
    static void Fill(const std::vector<Ref<ProfileStatTile>>& tiles, const std::vector<ProfileTileDto>& records);

    void UpdateView(const ProfileTileDto& tile);

private:
    Ref<Image> outerIcon, innerIcon;
    Ref<Text> firstStatTitleText, firstStatText;
    FIELDS(outerIcon, innerIcon, firstStatTitleText, firstStatText)
};

} // namespace menu
