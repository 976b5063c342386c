#include "menu/shell/profile/ProfileStatTile.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(ProfileStatTile)

void ProfileStatTile::UpdateView(const ProfileTileDto& tile) {
    firstStatText->SetText(tile.FirstStat);
    firstStatTitleText->SetText(tile.FirstTitle);
    firstStatTitleText->SetColor(tile.TitleTextColor);
    outerIcon->SetSprite(tile.StatIcon);
}

} // namespace menu
