/*
 * Makes the current profile complete after loading. Missing parts are created first, then season
 * passes in force are dated, then levels are forced into their ranges, and at the end the
 * progression system is given the last unlocked chapter. The order matters, because the later
 * steps dereference what the earlier ones create. Dating the passes changes the purchases in the
 * current account, not the profile.
 */
#include "data/save/ProfileCompletion.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/rewards/SeasonPassConfigSO.h"
#include "data/progression/ProgressionSystem.h"

#include <ranges>

namespace data {
namespace {

/// No chapter or card level comes near it, in this version or a later one. The game counts up to both.
constexpr int kHighestStoredLevel = 1000;
/// For the player's level and the main hall's.
constexpr int kHighestOpenEndedLevel = 1'000'000;

template <class Card>
void BoundLevels(const Cards<Card>& cards) {
    for (const CardPtr<Card>& card : cards)
        card->level = std::clamp(card->level, 0, kHighestStoredLevel);
}

void BoundCardLevels(UserProfile& profile) {
    const PlayerInventory& inventory = *profile.playerData->inventory;
    BoundLevels(inventory.playerTurrets->Items());
    BoundLevels(inventory.playerCurrentTurrets->Items());
    BoundLevels(inventory.playerAbilities->Items());
    BoundLevels(inventory.playerCurrentAbilities->Items());
    // The saved decks have list pointers of their own. A card reached twice through a shared list
    // is unaffected, since clamping again changes nothing.
    for (const PlayerDeckItem& deck : profile.PlayerDecks) {
        BoundLevels(deck.PlayerTurrets->Items());
        BoundLevels(deck.PlayerAbilities->Items());
    }
}

void BoundHallLevels(MainHallStatLevels& levels) {
    for (int* level : {&levels.levelupCount, &levels.healthLevel, &levels.damageLevel, &levels.attackSpeed})
        *level = std::clamp(*level, 0, kHighestOpenEndedLevel);
}

void BoundProgression(ProgressionData& progression) {
    for (int* chapter : {&progression.lastUnlockedChapter, &progression.lastUnlockedEpicChapter})
        *chapter = std::clamp(*chapter, -1, kHighestStoredLevel);
    progression.playerLevel.currentLevel = std::clamp(progression.playerLevel.currentLevel, 0, kHighestOpenEndedLevel);
}

/// Older versions did not note the season of a pass. The one in force is the last that was bought.
void DatePassesInForce(const SeasonPassProfileState& state) {
    for (const SeasonPassTrack track : {SeasonPassTrack::Epic, SeasonPassTrack::Legendary}) {
        if (!state.IsTrackOwned(track)) continue;
        // Reversed, so that the search meets the last listed purchase of the product first. The
        // view refers to the account's own records, so the season set below is stored there.
        auto passes = CurrentAccount().purchases | std::views::reverse;
        const std::string& sku = AppData::Instance()->seasonPassConfig->GetOffer(track).productId;
        const auto pass = std::ranges::find(passes, sku, &PurchaseRecord::sku);
        // A season already noted is kept. Without a season key the field stays empty.
        if (pass != passes.end() && pass->season.empty()) pass->season = state.seasonKey.value_or("");
    }
}

} // namespace

void CompleteProfile() {
    UserProfile& profile = CurrentProfile();
    // The inventory is not asked for when there is no player data. A profile without a single
    // turret is treated the same way and starts again from the tutorial.
    if (!profile.playerData || CurrentInventory().GetAllPlayerTurrets().empty()) {
        profile.playerData = std::make_shared<PlayerData>();
        // Drops the events that belonged to the replaced player data. The check further down then
        // fills the gap from the new one.
        profile.playerReachedEventProgressData.reset();
        Hub().SetInitialDataForTutorial();
    }
    if (!profile.mainHallStatLevels) {
        profile.mainHallStatLevels = std::make_shared<MainHallStatLevels>();
        profile.mainHallStatLevels->ResetData();
    }
    if (!profile.chestData) profile.chestData = std::make_shared<ChestListWrapper>();
    if (!profile.playerReachedEventProgressData) {
        profile.playerReachedEventProgressData = profile.playerData->ResetProgressionData();
    }
    if (!profile.progressionData) {
        profile.progressionData = std::make_shared<ProgressionData>();
        profile.progressionData->ResetData();
    }
    DatePassesInForce(profile.seasonPassState);
    BoundCardLevels(profile);
    BoundHallLevels(*profile.mainHallStatLevels);
    BoundProgression(*profile.progressionData);
    // Must follow `BoundProgression`, so that the chapter passed on is already within its range.
    ProgressionSystem::MoveToFrontier(profile.progressionData->lastUnlockedChapter);
}

} // namespace data
