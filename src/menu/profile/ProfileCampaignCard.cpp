#include "menu/profile/ProfileCampaignCard.h"

#include "menu/profile/ProfileStatTile.h"

namespace menu {

REGISTER_COMPONENT(ProfileCampaignCard)

void ProfileCampaignCard::UpdateView() {
    ProfileStatTile::Fill(tiles, CampaignTiles());
}

} // namespace menu
