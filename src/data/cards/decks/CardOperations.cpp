/*
 * Turns turret and ability calls into calls of rule templates that serve both card families. Some
 * jobs are done here by the local templates: upgrading, offering a transfer, merge-all, clearing
 * claims and logging. They look up the current inventory at the time of the call, because
 * merge-all puts another one in its place. Merge-all, clearing claims and sending a milestone save
 * the profile themselves, and only when they have changed something; an upgrade does not save
 * here.
 */
#include "data/cards/decks/CardOperations.h"

#include "analytics/AnalyticManager.h"
#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardQueries.h"
#include "data/cards/decks/CardTransfer.h"
#include "data/cards/decks/DeckRules.h"
#include "data/cards/rules/CardLevelling.h"
#include "data/cards/rules/MergeSystem.h"
#include "data/cards/views/OwnedCardViewData.h"
#include "data/quests/QuestDataCollector.h"

namespace data {
namespace {

using analytics::AnalyticManager;
using analytics::EventTypes;

// CardType carries the name of the family, while CardName carries the card's own type. The level
// is read at the time of the call, so a level-up must be logged after the card has risen if the
// event is to show the level reached.
template <class Card>
void LogCardEvent(EventTypes type, const Card& card) {
    AnalyticManager::LogEvent(type, {{"CardType", CardFamily<Card>::kName},
                                     {"CardName", EnumName(card.CardType())},
                                     {"CardRarity", EnumName(card.rarityType)},
                                     {"CurrentLevel", std::to_string(card.level)}});
}

// Does nothing, and gives no sign of it, for a null card or one that fails the test. Paying with
// gems skips IsUpgradeable, so a card whose price is not covered can still rise. The row is that
// of the level to be reached: a card at level 4 pays row 5.
template <class Card>
void Upgrade(const CardPtr<Card>& card, bool withGems) {
    if (!card || !(withGems || CardQueries<Card>::IsUpgradeable(*card))) return;
    CardLevelling<Card>::LevelUp(CurrentInventory(), FindLevelupCost(card->level + 1), card, withGems);
}

// Fills only the turret pair and leaves the skill pair at its defaults; the ability overload does
// the reverse. Having both under one name lets OfferTransfer serve either family.
TransferTurretAndSkillData DescribeTransfer(const TurretItemPtr& lower, const TurretItemPtr& higher) {
    return {.LowerRankTurretData = MakeViewData(lower), .HigherRankTurretData = MakeViewData(higher)};
}

TransferTurretAndSkillData DescribeTransfer(const AbilityItemPtr& lower, const AbilityItemPtr& higher) {
    return {.LowerRankSkillData = MakeViewData(lower), .HigherRankSkillData = MakeViewData(higher)};
}

// The card must not be null. It is taken as the higher one, and FindOfferedTarget looks for the
// card that would receive its rank. Nothing is transferred here: listeners of OnTransferOffered
// get the function that does it, and the player may still decline.
template <class Card>
bool OfferTransfer(const CardPtr<Card>& card) {
    const CardPtr<Card> lower = CardTransfer<Card>::FindOfferedTarget(*card);
    if (!lower) return false;
    // The function holds copies of both pointers, not references to these locals, so it can be
    // called after OfferTransfer has returned.
    CardOperations::OnTransferOffered(DescribeTransfer(lower, card),
                                      [lower, card] { return CardTransfer<Card>::Confirm(lower, card); });
    return true;
}

template <class Card>
void MergeAll(MergeAllResult<Card> (*merge)(Cards<Card>, const PlayerInventory&), Cards<Card>& results) {
    // The plan is made before anything changes, and an empty plan ends here without a quest report
    // or a save.
    const Cards<Card> firstCards = CardQueries<Card>::PlanMerges();
    if (firstCards.empty()) return;

    const MergeAllResult<Card> merged = merge(firstCards, CurrentInventory());
    // Appended, not assigned, so that results of an earlier merge which have not been cleared yet
    // stay in the list.
    results.insert(results.end(), merged.cards.begin(), merged.cards.end());
    // A reference from CurrentInventory() taken before this line belongs to the replaced inventory
    // and must not be used after it.
    CurrentPlayerData().inventory = merged.inventory;
    // The quest is credited with one merge for each card in the plan: a plan of 3 first cards
    // counts 3, however many cards went into them.
    QuestDataCollector::Report(QuestDataType::Merge, CardFamily<Card>::kName, static_cast<int>(firstCards.size()),
                               false);
    // Comes last so that the saved profile holds the merged inventory.
    Hub().SaveProfile();
}

/// Saves and answers true if the profile had a claim of that type.
template <class Card>
bool RemoveClaims(typename Card::Type type) {
    // kClaimedType is a pointer to the claim's field for this family, so one template can search
    // the same claim list for turret types or ability types.
    const auto isOfType = [type](const NewClaim& claim) { return claim.*CardFamily<Card>::kClaimedType == type; };
    // The None test has to come first. Without it, a call with None would erase each claim whose
    // field for this family is None. When nothing was erased, the save is skipped too.
    if (type == Card::Type::None || std::erase_if(CurrentProfile().newClaims, isOfType) == 0) return false;
    Hub().SaveProfile();
    return true;
}

} // namespace

void CardOperations::CheckForDeckCount() {
    DeckRules::CheckForDeckCount();
}

// Turrets always ask for the toast; only abilities let the caller choose.
void CardOperations::EquipTurret(const TurretItemPtr& turretItem) {
    DeckRules::Equip(turretItem, true);
}

void CardOperations::EquipAbility(const AbilityItemPtr& abilityItem, bool showToast) {
    DeckRules::Equip(abilityItem, showToast);
}

void CardOperations::MergeAllMergeableTurrets() {
    MergeAll(MergeSystem::MergeAllTurrets, turretMergeResult);
}

void CardOperations::MergeAllMergeableAbilities() {
    MergeAll(MergeSystem::MergeAllAbilities, abilityMergeResult);
}

void CardOperations::UnEquipTurret(const TurretItemPtr& turretItem) {
    DeckRules::UnEquip(turretItem);
}

void CardOperations::UnEquipAbility(const AbilityItemPtr& abilityItem) {
    DeckRules::UnEquip(abilityItem);
}

bool CardOperations::AreTurretsEqual(const TurretItem& a, const TurretItem& b) {
    return AreCardsEqual(a, b);
}

bool CardOperations::AreAbilitiesEqual(const AbilityItem& a, const AbilityItem& b) {
    return AreCardsEqual(a, b);
}

void CardOperations::LogEquip(const TurretItem& turretItem) {
    LogCardEvent(EventTypes::CardEquiped, turretItem);
}

void CardOperations::LogEquip(const AbilityItem& abilityItem) {
    LogCardEvent(EventTypes::CardEquiped, abilityItem);
}

void CardOperations::LogUnequip(const TurretItem& turretItem) {
    LogCardEvent(EventTypes::CardUnequiped, turretItem);
}

void CardOperations::LogUnequip(const AbilityItem& abilityItem) {
    LogCardEvent(EventTypes::CardUnequiped, abilityItem);
}

// The outcome is not returned. A caller that needs to know whether the card rose can compare its
// level before and after.
void CardOperations::UpgradeTurretItem(const TurretItemPtr& turretItem, bool isUpgradedWithGem) {
    Upgrade(turretItem, isUpgradedWithGem);
}

void CardOperations::UpgradeAbilityItem(const AbilityItemPtr& abilityItem, bool isUpgradedWithGem) {
    Upgrade(abilityItem, isUpgradedWithGem);
}

void CardOperations::LogLevelUp(const TurretItem& turretItem) {
    LogCardEvent(EventTypes::LevelupCard, turretItem);
}

void CardOperations::LogLevelUp(const AbilityItem& abilityItem) {
    LogCardEvent(EventTypes::LevelupCard, abilityItem);
}

// Makes the same test as an upgrade without gems, so a button enabled by this answer agrees with
// what UpgradeTurretItem will accept, as long as nothing changes in between.
bool CardOperations::HasEnoughBluePrintForUpgrade(const TurretItem& turretItem) {
    return CardQueries<TurretItem>::IsUpgradeable(turretItem);
}

bool CardOperations::HasEnoughGreenPrintForUpgrade(const AbilityItem& abilityItem) {
    return CardQueries<AbilityItem>::IsUpgradeable(abilityItem);
}

TurretItemPtr CardOperations::GetTurretWithTheLowestLevel() {
    return CardQueries<TurretItem>::LowestUpgradeable();
}

AbilityItemPtr CardOperations::GetAbilityItemWithTheLowestLevel() {
    return CardQueries<AbilityItem>::LowestUpgradeable();
}

// Uses the row of the level being taken off: for a card at level 5 that is row 5, the one Upgrade
// charges for going from 4 to 5. Repeated calls on the same copy walk down through rows 5, 4, 3
// and add up in the inventory's turret sum, so reset the sum before starting on another card.
void CardOperations::CalculateDisassembleTurretResources(TurretItem& turretItem) {
    CurrentInventory().CalculateDecreaseTurretLevel(FindLevelupCost(turretItem.level), turretItem);
}

void CardOperations::CalculateDisassembleAbilityResources(AbilityItem& abilityItem) {
    CurrentInventory().CalculateDecreaseAbilityLevel(FindLevelupCost(abilityItem.level), abilityItem);
}

void CardOperations::DisassembleTurret(const TurretItemPtr& turretItem) {
    CurrentInventory().DecreaseTurretLevel(FindLevelupCost(turretItem->level + 1), turretItem);
}

void CardOperations::DisassembleAbility(const AbilityItemPtr& abilityItem) {
    CurrentInventory().DecreaseAbilityLevel(FindLevelupCost(abilityItem->level + 1), abilityItem);
}

bool CardOperations::CheckTurretTransferPopUp(const TurretItemPtr& turretItem) {
    return OfferTransfer(turretItem);
}

bool CardOperations::CheckAbilityTransferPopUp(const AbilityItemPtr& abilityItem) {
    return OfferTransfer(abilityItem);
}

// Asks the transfer rules, whereas IsTurretReplaceable asks CardQueries for the badge. The two
// answers come from different tests, so one cannot stand in for the other.
bool CardOperations::IsTurretReplaceableForTransfer(const TurretItem& turretItem) {
    return CardTransfer<TurretItem>::IsReplaceable(turretItem);
}

bool CardOperations::IsAbilityReplaceableForTransfer(const AbilityItem& abilityItem) {
    return CardTransfer<AbilityItem>::IsReplaceable(abilityItem);
}

// Only the type is passed on, so the rank and level of the given card have no influence, and the
// answer may be that very card if it is in the deck.
TurretItemPtr CardOperations::ReplaceableTurret(const TurretItem& turretItem) {
    return CardQueries<TurretItem>::BestInDeck(turretItem.turretType);
}

AbilityItemPtr CardOperations::ReplaceableAbility(const AbilityItem& abilityItem) {
    return CardQueries<AbilityItem>::BestInDeck(abilityItem.abilityType);
}

// The order of the arguments sets the direction: the deck card that receives the rank comes first.
// The answer of Confirm is dropped here, while the function sent with OnTransferOffered returns
// it.
void CardOperations::ConfirmTurretTransfer(const TurretItemPtr& lowerRankCardInPlayerDeck,
                                           const TurretItemPtr& turretItem) {
    CardTransfer<TurretItem>::Confirm(lowerRankCardInPlayerDeck, turretItem);
}

void CardOperations::ConfirmAbilityTransfer(const AbilityItemPtr& lowerRankCardInPlayerDeck,
                                            const AbilityItemPtr& abilityItem) {
    CardTransfer<AbilityItem>::Confirm(lowerRankCardInPlayerDeck, abilityItem);
}

bool CardOperations::IsTurretMergeable(const TurretItem& turretItem) {
    return CardQueries<TurretItem>::IsMergeable(turretItem);
}

bool CardOperations::IsAbilityMergeable(const AbilityItem& abilityItem) {
    return CardQueries<AbilityItem>::IsMergeable(abilityItem);
}

bool CardOperations::IsTurretMergeableAfterClaim(const TurretItem& turretItem) {
    return CardQueries<TurretItem>::IsMergeableAfterClaim(turretItem);
}

bool CardOperations::IsAbilityMergeableAfterClaim(const AbilityItem& abilityItem) {
    return CardQueries<AbilityItem>::IsMergeableAfterClaim(abilityItem);
}

bool CardOperations::IsAnyTurretMergeable() {
    return CardQueries<TurretItem>::IsAnyMergeable();
}

bool CardOperations::IsAnyAbilityMergeable() {
    return CardQueries<AbilityItem>::IsAnyMergeable();
}

bool CardOperations::IsTurretReplaceable(const TurretItem& turretItem) {
    return CardQueries<TurretItem>::IsReplaceable(turretItem);
}

bool CardOperations::IsAbilityReplaceable(const AbilityItem& abilityItem) {
    return CardQueries<AbilityItem>::IsReplaceable(abilityItem);
}

bool CardOperations::IsAnyTurretReplaceable() {
    return CardQueries<TurretItem>::IsAnyReplaceable();
}

bool CardOperations::IsAnyAbilityReplaceable() {
    return CardQueries<AbilityItem>::IsAnyReplaceable();
}

bool CardOperations::IsBestTurretItem(const TurretItemPtr& turretItem) {
    return CardQueries<TurretItem>::IsBest(turretItem);
}

bool CardOperations::IsBestAbilityItem(const AbilityItemPtr& abilityItem) {
    return CardQueries<AbilityItem>::IsBest(abilityItem);
}

bool CardOperations::IsAnyTurretUpgradeable(CardScope scope) {
    return CardQueries<TurretItem>::IsAnyUpgradeable(scope);
}

bool CardOperations::IsAnyAbilityUpgradeable(CardScope scope) {
    return CardQueries<AbilityItem>::IsAnyUpgradeable(scope);
}

// Newness belongs to the type, not to a single card, so all turrets of one type share the answer,
// and MarkTurretAsSeen clears it for all of them together.
bool CardOperations::IsTurretNew(TurretType turretType) {
    return CardQueries<TurretItem>::IsNew(turretType);
}

bool CardOperations::IsAbilityNew(AbilityType abilityType) {
    return CardQueries<AbilityItem>::IsNew(abilityType);
}

bool CardOperations::IsAnyTurretNew() {
    return CardQueries<TurretItem>::IsAnyNew();
}

bool CardOperations::IsAnyAbilityNew() {
    return CardQueries<AbilityItem>::IsAnyNew();
}

// Listeners are told only when a claim was really removed, and after the save. A second call for
// the same type finds no claim and stays silent.
void CardOperations::MarkTurretAsSeen(TurretType turretType) {
    if (RemoveClaims<TurretItem>(turretType)) TurretMarkedAsSeen(turretType);
}

void CardOperations::MarkAbilityAsSeen(AbilityType abilityType) {
    if (RemoveClaims<AbilityItem>(abilityType)) AbilityMarkedAsSeen(abilityType);
}

// Does nothing when the profile has no progression record, when the name is not in its list, or
// when the milestone is already marked as reached.
void CardOperations::SendAttributionEvent(const std::string& chapterStartName, const analytics::AnalyticData& data) {
    const auto progression = CurrentPlayerData().playerReachedEventProgression;
    if (!progression) return;
    // Must be a reference: the mark set below has to land in the profile's own list, or the next
    // call would send the event again.
    std::vector<EventProgression>& events = progression->eventProgressions;
    const auto event = std::ranges::find(events, chapterStartName, &EventProgression::eventName);
    if (event == events.end() || event->hasReached != EventProgression::kNotReached) return;

    AnalyticManager::LogAppsflyerEvent(event->eventName, data);
    // Set and saved straight after sending, so a later call with the same name, even after a
    // restart, stops at the test above.
    event->hasReached = EventProgression::kReached;
    Hub().SaveProfile();
}

} // namespace data
