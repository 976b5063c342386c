#include "menu/profile/ProfileStatTile.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(ProfileStatTile)

void ProfileStatTile::Fill(const std::vector<Ref<ProfileStatTile>>& tiles, const std::vector<ProfileTileDto>& records) {
    for (size_t i = 0; i < tiles.size(); ++i) {
        tiles[i]->SetActive(i < records.size());
        if (i < records.size()) tiles[i]->UpdateView(records[i]);
    }
}

void ProfileStatTile::UpdateView(const ProfileTileDto& tile) {
    firstStatText->SetText(tile.FirstStat);
    firstStatTitleText->SetText(tile.FirstTitle);
    firstStatTitleText->SetColor(tile.TitleTextColor);
    outerIcon->SetActive(tile.TileType == ProfileStatTileType::ChapterTile);
    innerIcon->SetActive(tile.TileType == ProfileStatTileType::SingleWithIcon);
    outerIcon->SetSprite(tile.StatIcon);
    innerIcon->SetSprite(tile.StatIcon);
}

} // namespace menu
