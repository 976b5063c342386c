/*
 * Turns the saved progress, play counts and cards into the localized texts and pictures of the
 * profile's tiles. It reads the current save and the app data on each call and keeps no result, so
 * tiles must be built again to show a change. Chapter names come from `ChapterCaption`, which
 * counts from 1 for an index from 0.
 */
#include "menu/frame/bars/ProfileTiles.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/shop/ShopResources.h"
#include "data/records/CardItems.h"
#include "data/save/PlayerData.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"

namespace menu {
namespace {

constexpr Color kEpicTitleColor{185 / 255.0f, 117 / 255.0f, 222 / 255.0f, 1};

ProfileTileDto ChapterTile(std::string_view titleKey, int chapterIndex) {
    const auto& chapters = AppData::Instance()->GetChapters();
    // An index past the last chapter is pulled back: 12 among 10 chapters becomes 9 and reads as
    // chapter 10. At least one chapter is needed, or the upper bound would be -1.
    const int shown = std::clamp(chapterIndex, 0, static_cast<int>(chapters.size()) - 1);
    return {Localize(titleKey), ChapterCaption(shown), ProfileStatTileType::ChapterTile, chapters[shown]->icon};
}

/// Of equals the earlier record wins, and within a record the normal plays.
std::string MostPlayedChapter() {
    int mostPlays = std::numeric_limits<int>::min();
    int chapter = 0;
    bool isEpic = false;
    // A profile without the list counts as having no plays and ends up at the first chapter.
    for (const ChapterPlayData& plays : CurrentProfile().ChapterPlayDatas.value_or(std::vector<ChapterPlayData>())) {
        // A chapter counts by its better mode, not by the sum. Normal 3 and epic 5 give 5 and the
        // epic name; a later record with 5 and 5 does not replace it.
        const int count = std::max(plays.normalPlayCount, plays.epicPlayCount);
        if (count <= mostPlays) continue;
        mostPlays = count;
        chapter = plays.chapterId;
        isEpic = plays.epicPlayCount > plays.normalPlayCount;
    }
    return (isEpic ? Localize("Epic") + " " : "") + ChapterCaption(std::max(chapter, 0));
}

template <class Card, class Type>
std::string OwnedOutOf(const Cards<Card>& deck, const Cards<Card>& collection, Type Card::* type, size_t total) {
    // The set counts a type once even if both lists have it, and `None` is not counted: a deck of
    // A and B with a collection of B, C and `None` gives 3.
    std::set<Type> owned;
    for (const Cards<Card>* cards : {&deck, &collection}) {
        for (const auto& card : *cards) {
            if (card) owned.insert((*card).*type);
        }
    }
    owned.erase(Type::None);
    return fmt::format("{} {} {}", owned.size(), Localize("_CARD_LEVEL_DIVIDER"), total);
}

} // namespace

std::string ChapterCaption(int chapterIndex) {
    return fmt::format("{} {}", Localize("Chapter"), chapterIndex + 1);
}

std::vector<ProfileTileDto> ProgressTiles() {
    ProfileTileDto epic = ChapterTile("EpicChallenge", CurrentProgression().lastUnlockedEpicChapter);
    epic.TitleTextColor = kEpicTitleColor;
    return {ChapterTile("Campaign", CurrentProgression().lastUnlockedChapter), epic};
}

ProfileTileDto LevelTile() {
    const RewardData* experience = AppData::Instance()->shopResources->GetRewardData(RewardType::Xp);
    return {Localize("Level"), NumberUtils::FormatAmount(CurrentProgression().playerLevel.currentLevel),
            ProfileStatTileType::SingleWithIcon, experience ? experience->icon : Sprite()};
}

std::vector<ProfileTileDto> CampaignTiles() {
    const Ref<AppData> appData = AppData::Instance();
    const PlayerData& player = CurrentPlayerData();
    const std::string turrets = OwnedOutOf(player.SelectedTurrets(), player.AllPlayerTurrets(), &TurretItem::turretType,
                                           appData->turrets.size());
    const std::string abilities = OwnedOutOf(player.SelectedAbilities(), player.AllPlayerAbilities(),
                                             &AbilityItem::abilityType, appData->abilityResources->abilityDatas.size());
    // Only title and figure are given, so these tiles have no icon and keep the default title
    // color.
    return {{Localize(Messages::MostPlayedChapter), MostPlayedChapter()},
            {Localize(Messages::UnlockedTurrets), turrets},
            {Localize(Messages::UnlockedHeroes), Localize("_LOCKED")},
            {Localize(Messages::UnlockedAbilities), abilities}};
}

} // namespace menu
