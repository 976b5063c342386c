#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace menu {

/// A chapter's tile has a large picture over its texts; the others a small one beside their figure, or none.
enum class ProfileStatTileType { ChapterTile, SingleWithIcon, SingleWithoutIcon };

/// What one tile of the profile shows; its texts are already localized.
struct ProfileTileDto {
    std::string FirstTitle;
    std::string FirstStat;
    ProfileStatTileType TileType = ProfileStatTileType::SingleWithoutIcon;
    Sprite StatIcon = {};
    Color TitleTextColor{135 / 255.0f, 194 / 255.0f, 211 / 255.0f, 1};
};

/// "Chapter 3" for the index 2.
std::string ChapterCaption(int chapterIndex);
/// The newest chapters of the campaign and of the epic challenge.
std::vector<ProfileTileDto> ProgressTiles();
ProfileTileDto LevelTile();
/// The most played chapter, then the unlocked turrets, heroes and abilities.
std::vector<ProfileTileDto> CampaignTiles();

} // namespace menu
