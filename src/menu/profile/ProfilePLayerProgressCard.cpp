#include "menu/profile/ProfilePLayerProgressCard.h"

#include "menu/profile/ProfileStatTile.h"

namespace menu {

REGISTER_COMPONENT(ProfilePLayerProgressCard)

void ProfilePLayerProgressCard::UpdateView() {
    ProfileStatTile::Fill(tiles, ProgressTiles());
}

} // namespace menu
