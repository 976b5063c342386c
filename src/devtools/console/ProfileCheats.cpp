/*
 * Changes the player's currencies, cards, clock and progress on command. The card commands check
 * that the type has data, build a card and hand it to a shared template, which picks the right
 * collection through CardFamily. Commands that alter cards or deck slots end in SaveAndRefresh, so
 * the profile is stored before the collection tab is redrawn.
 */
#include "devtools/console/ProfileCheats.h"

#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "data/save/UserProfile.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/collection/CollectionTabUI.h"

namespace devtools::ProfileCheats {

namespace {

constexpr int kMaxCardLevel = 70;
constexpr int kMedals = 20;
constexpr double kMillisecondsPerHour = 3'600'000;

void SaveAndRefresh() {
    Hub().SaveProfile();
    menu::CollectionTabUI::RefreshIfPresent();
}

// Screens count levels from 1 and cards from 0, so 70 is stored as 69, while 0 and 71 both become
// 0. An amount below 1 adds no card but still saves and refreshes.
template <class Card>
void AddCards(Card card, int cardLevel, int amount) {
    card.level = cardLevel >= 1 && cardLevel <= kMaxCardLevel ? cardLevel - 1 : 0;
    for (int added = 0; added < amount; ++added)
        CardFamily<Card>::Collection(CurrentInventory()).AddCardToDeck(card);
    SaveAndRefresh();
}

template <class Card>
void AddPrints(typename Card::Type type, int amount) {
    if (amount > 0) CardFamily<Card>::AddPrints(CurrentInventory(), type, amount);
    SaveAndRefresh();
}

} // namespace

void AddCurrency(CurrencyType type, int amount) {
    if (amount < 1) return;
    Hub().AddCurrency(amount, type, /*isIAP=*/false, SinkSourceReason::CheatConsole);
    menu::MainSceneHandler::UpdateDetails();
}

void AddBlueprint(TurretType type, int amount) {
    AddPrints<TurretItem>(type, amount);
}

void AddGreenBlueprint(AbilityType type, int amount) {
    AddPrints<AbilityItem>(type, amount);
}

void AddTurret(TurretType type, RarityType rarity, int cardLevel, int amount) {
    // A type without card data is refused here, before a card of it can enter the inventory.
    if (!AppData::Instance()->GetTurretItemDataByType(type)) return Log::Warning(fmt::format("{} has no card", type));
    AddCards(TurretItem{type, rarity, PlayerData::GetClassWithTurretType(type)}, cardLevel, amount);
}

void AddAbility(AbilityType type, RarityType rarity, int cardLevel, int amount) {
    if (!AppData::Instance()->GetAbilityDataByType(type)) return Log::Warning(fmt::format("{} has no card", type));
    AddCards(AbilityItem{type, rarity, PlayerData::GetClassWithAbilityType(type)}, cardLevel, amount);
}

void AddJoker(JokerKind kind, RarityType rarity, int amount) {
    // Has to come before the dereference of `jokerInventory` on the next line.
    CurrentInventory().EnsureInitialized();
    JokerInventory& jokers = *CurrentInventory().jokerInventory;
    const std::string grant = fmt::format("kind={}, rarity={}, amount={}", kind, rarity, amount);
    // A refused grant returns before the save, with the full request in the log.
    if (!jokers.Add(kind, amount, rarity)) return Log::Warning("Could not add Joker: " + grant);
    Log::Info(fmt::format("Added Joker: {}, balance={}", grant, jokers.GetCount(kind, rarity)));
    SaveAndRefresh();
}

void AddTime(double hours) {
    constexpr double kLongest = std::numeric_limits<int32_t>::max();
    // Rounds to whole milliseconds, then limits the step to the 32-bit range: 1.5 hours gives
    // 5,400,000, and 1000 hours is cut from 3,600,000,000 to 2,147,483,647. Negative hours give a
    // negative step.
    const double milliseconds = std::clamp(std::nearbyint(hours * kMillisecondsPerHour), -kLongest, kLongest);
    app::TimeManager::EditUtcNow(static_cast<int64_t>(milliseconds));
}

void SetChapter(int number) {
    if (number < 2 || number > std::ssize(AppData::Instance()->GetChapters())) return;
    // Progress and inventory both count chapters from 0, so chapter 3 is stored as 2.
    CurrentProgression().lastUnlockedChapter = number - 1;
    CurrentInventory().currentChapter = number - 1;
    // Chapter 2 allows one ability; later chapters allow two.
    CurrentInventory().maxAbilitySelectAllowed = number == 2 ? 1 : 2;
    Hub().SaveProfileEditor();
}

void ClearInventory() {
    CurrentInventory().playerTurrets->Clear();
    CurrentInventory().playerAbilities->Clear();
    SaveAndRefresh();
}

void ResetUnlockedDeckCount() {
    CurrentProfile().unlockedDeckSlotCount = 1;
    CurrentProfile().hasUsedGemPurchase = false;
    SaveAndRefresh();
}

void GainDailyMedal() {
    CurrentProfile().QuestResources.DailyMedal += kMedals;
}

void GainWeeklyMedal() {
    CurrentProfile().QuestResources.WeeklyMedal += kMedals;
}

} // namespace devtools::ProfileCheats
