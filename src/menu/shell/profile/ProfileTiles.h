#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace menu {

/// What one tile of the profile shows; its texts are already localized.
struct ProfileTileDto {
    std::string FirstTitle;
    std::string FirstStat;
    /// Only a chapter's tile has one.
    Sprite StatIcon = {};
    Color TitleTextColor{135 / 255.0f, 194 / 255.0f, 211 / 255.0f, 1};
};

/// "Chapter 3" for the index 2.
std::string ChapterCaption(int chapterIndex);
/// The newest chapters of the campaign and of the epic challenge.
std::vector<ProfileTileDto> ProgressTiles();
/// The most played chapter, then the unlocked turrets, heroes and abilities.
std::vector<ProfileTileDto> CampaignTiles();

} // namespace menu
