#include "menu/shell/profile/ProfilePLayerProgressCard.h"

#include "menu/shell/profile/ProfileStatTile.h"

namespace menu {

REGISTER_COMPONENT(ProfilePLayerProgressCard)

void ProfilePLayerProgressCard::UpdateView() {
    ProfileStatTile::Fill(tiles, ProgressTiles());
}

} // namespace menu
