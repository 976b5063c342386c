/*
 * Gives access to the parts of the player's save, starting from the `AppData` instance and going
 * down one record at a time. Each step passes through `Require`, so a missing record throws an
 * error with its name instead of being read through null. `FindHub` is the one to use where
 * `AppData` may not exist yet.
 */
#include "data/CurrentSave.h"

#include "data/AppData.h"
#include "data/cards/decks/DeckRules.h"

namespace data {
namespace {

template <class T>
T& Require(T* record, std::string_view name) {
    if (!record) throw std::logic_error(fmt::format("{} is used before it exists", name));
    return *record;
}

} // namespace

DataHub* FindHub() {
    const Ref<AppData> appData = AppData::Instance();
    return appData ? appData->datahub.get() : nullptr;
}

DataHub& Hub() {
    return Require(FindHub(), "AppData");
}

UserProfile& CurrentProfile() {
    return Require(Hub().userProfile.get(), "userProfile");
}

UserAccount& CurrentAccount() {
    return Require(Hub().userAccount.get(), "userAccount");
}

PlayerData& CurrentPlayerData() {
    return Require(CurrentProfile().playerData.get(), "playerData");
}

PlayerInventory& CurrentInventory() {
    return Require(CurrentPlayerData().inventory.get(), "inventory");
}

ProgressionData& CurrentProgression() {
    return Require(CurrentProfile().progressionData.get(), "progressionData");
}

PlayerDeckItem& CurrentDeck() {
    // Comes first because the fallback to index 0 needs at least one deck in the list.
    DeckRules::CheckForDeckCount();
    UserProfile& profile = CurrentProfile();
    // An index outside the list, such as 3 with three decks, is corrected in the profile itself;
    // no save is started here.
    if (profile.selectedDeckIndex < 0 || profile.selectedDeckIndex >= std::ssize(profile.PlayerDecks)) {
        profile.selectedDeckIndex = 0;
    }
    return profile.PlayerDecks[profile.selectedDeckIndex];
}

} // namespace data
