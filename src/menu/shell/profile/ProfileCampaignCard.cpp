#include "menu/shell/profile/ProfileCampaignCard.h"

#include "menu/shell/profile/ProfileStatTile.h"

namespace menu {

REGISTER_COMPONENT(ProfileCampaignCard)

void ProfileCampaignCard::UpdateView() {
    ProfileStatTile::Fill(tiles, CampaignTiles());
}

} // namespace menu
