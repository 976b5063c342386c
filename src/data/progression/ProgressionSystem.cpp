/*
 * Moves the player's chapter frontier forward after a win and opens the second ability slot on the
 * way. `Levelup` picks the normal or the epic counter, and only a win at that counter's chapter
 * advances it. The current chapter then follows the new frontier, and the profile is saved in
 * either case.
 */
#include "data/progression/ProgressionSystem.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/decks/DeckRules.h"

namespace data {
namespace {

constexpr int kChapterThatOpensSecondAbility = 2;
constexpr int kAbilitySlots = 2;

/// The collection card that should join the deck: a Shield, which is created if the player has none, and next to a
/// Shield the first card of a type that the deck lacks.
AbilityItemPtr ChooseSecondAbility() {
    PlayerData& player = CurrentPlayerData();
    const PlayerAbility& deck = *CurrentDeck().PlayerAbilities;
    if (!deck.HasEqual(AbilityType::Shield)) {
        if (const AbilityItemPtr shield = player.FindAbility(AbilityType::Shield)) return shield;
        // The created card goes into the inventory first, and the inventory's entry is what gets
        // equipped.
        return player.AddAbilityToInventory(*PlayerData::CreateAbilityItem(AbilityType::Shield, RarityType::Common));
    }
    for (const AbilityItemPtr& card : player.AllPlayerAbilities()) {
        // The order of the collection decides which missing type is chosen.
        if (!deck.HasEqual(card->abilityType)) return card;
    }
    return nullptr;
}

void OpenSecondAbilitySlot() {
    // Raised before the equip, so the card is added with two slots already allowed.
    CurrentInventory().maxAbilitySelectAllowed = kAbilitySlots;
    if (const AbilityItemPtr card = ChooseSecondAbility()) DeckRules::Equip(card, false);
    AppData::Instance()->UpdatePlayerUpgradeData();
}

} // namespace

REGISTER_COMPONENT(ProgressionSystem)

int ProgressionSystem::GetLastUnlockedChapter() {
    return AppData::Instance()->isEpic ? GetLastEpicUnlockedChapter() : CurrentProgression().lastUnlockedChapter;
}

int ProgressionSystem::GetLastEpicUnlockedChapter() {
    return CurrentProgression().lastUnlockedEpicChapter;
}

void ProgressionSystem::MoveToFrontier(int lastUnlockedChapter) {
    CurrentInventory().currentChapter = std::min(lastUnlockedChapter, AppData::Instance()->MaxChapterCount());
}

void ProgressionSystem::ResetData() {
    CurrentProgression().ResetData();
}

void ProgressionSystem::UnlockEverything() {
    CurrentProgression().UnlockAllChapters();
}

void ProgressionSystem::Levelup(int currentChapterIndex) {
    const bool isEpic = AppData::Instance()->isEpic;
    // A reference into the profile, so the increment below changes the stored progress directly.
    int& lastUnlocked =
        isEpic ? CurrentProgression().lastUnlockedEpicChapter : CurrentProgression().lastUnlockedChapter;
    // With chapter 3 as the last unlocked one, winning 3 unlocks 4 and makes it current. Winning 1
    // again unlocks nothing and leaves the current chapter alone.
    if (currentChapterIndex == lastUnlocked) {
        ++lastUnlocked;
        if (!isEpic && currentChapterIndex == 0) mustShowRateUS = true;
        // Tests the chapter just won, counted from 0, so the third chapter is the first to open
        // the slot. Later first wins on the normal track run this again.
        if (!isEpic && currentChapterIndex >= kChapterThatOpensSecondAbility) OpenSecondAbilitySlot();
        MoveToFrontier(lastUnlocked);
    }
    Hub().SaveProfile();
}

} // namespace data
