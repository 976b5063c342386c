/*
 * Answers what the player owns and can afford, and carries out level changes on those cards.
 * Levelling goes through CardLevelling, instantiated once for each card family, while the separate
 * coin, print and token checks are made here against the hub's balances and the print stocks.
 * Questions about equipped cards read the current deck list, not the collection. Taking levels off
 * adds to two running sums, one for turrets and one for abilities, which stay until they are
 * reset.
 */
#include "data/cards/PlayerInventory.h"

#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "data/cards/rules/CardLevelling.h"
#include "data/design/cards/TowerDataResources.h"
#include "foundation/math/Saturating.h"

namespace data {
namespace {

using data::CardLevelling;

template <class Record>
void CreateIfMissing(std::shared_ptr<Record>& record) {
    if (!record) record = std::make_shared<Record>();
}

// Keeps the order of first appearance: cards of types A, B, A give A, B. Fed with the owned cards,
// it therefore lists the deck's types first.
template <class Card>
std::vector<typename Card::Type> DistinctTypes(const Cards<Card>& cards) {
    std::vector<typename Card::Type> types;
    for (const CardPtr<Card>& card : cards) {
        if (std::ranges::find(types, card->CardType()) == types.end()) types.push_back(card->CardType());
    }
    return types;
}

} // namespace

LevelResources LevelResources::Of(const LevelupCost* row) {
    if (!row) return {};
    // Only the tokens are raised to 0, so a row with -1 tokens asks for none; coins and prints are
    // taken as the row has them.
    return {row->CoinCost, row->BlueprintCost, std::max(row->LegendaryTokens, 0)};
}

bool LevelResources::Covers(const LevelResources& cost) const {
    return coins >= cost.coins && prints >= cost.prints && legendaryTokens >= cost.legendaryTokens;
}

LevelResources& LevelResources::operator+=(const LevelResources& other) {
    coins = SaturatingAdd(coins, other.coins);
    prints = SaturatingAdd(prints, other.prints);
    legendaryTokens = SaturatingAdd(legendaryTokens, other.legendaryTokens);
    return *this;
}

// Adds the negated amounts, so subtraction saturates in the same way as addition. Amounts may go
// below zero: 3 coins minus 5 leaves -2.
LevelResources& LevelResources::operator-=(const LevelResources& other) {
    return *this += {-other.coins, -other.prints, -other.legendaryTokens};
}

PlayerInventory::PlayerInventory() {
    EnsureInitialized();
}

std::shared_ptr<PlayerInventory> PlayerInventory::Copy() const {
    auto copy = std::make_shared<PlayerInventory>();
    copy->currentChapter = currentChapter;
    copy->maxAbilitySelectAllowed = maxAbilitySelectAllowed;
    copy->playerCurrentTurrets = playerCurrentTurrets;
    copy->playerTurrets = playerTurrets;
    copy->playerTurretBlueprints = playerTurretBlueprints;
    copy->playerCurrentAbilities = playerCurrentAbilities;
    copy->playerAbilities = playerAbilities;
    copy->playerGreenBlueprints = playerGreenBlueprints;
    // The constructor has already given the copy its own joker record, so the contents are
    // assigned into it. Assigning the pointer would let spending on one inventory change the
    // other, as happens with the shared lists above.
    if (jokerInventory) *copy->jokerInventory = *jokerInventory;
    // A list that is null in the source is null in the copy too until this call creates it; such a
    // new list belongs to the copy alone.
    copy->EnsureInitialized();
    return copy;
}

void PlayerInventory::EnsureInitialized() {
    CreateIfMissing(playerCurrentTurrets);
    CreateIfMissing(playerTurrets);
    CreateIfMissing(playerTurretBlueprints);
    CreateIfMissing(playerCurrentAbilities);
    CreateIfMissing(playerAbilities);
    CreateIfMissing(playerGreenBlueprints);
    CreateIfMissing(jokerInventory);
    jokerInventory->EnsureInitialized();
}

Cards<TurretItem> PlayerInventory::GetAllPlayerTurrets() const {
    return OwnedCards<TurretItem>(*this);
}

Cards<AbilityItem> PlayerInventory::GetAllPlayerAbilities() const {
    return OwnedCards<AbilityItem>(*this);
}

std::vector<TurretType> PlayerInventory::GetAllPlayerTurretsTypes() const {
    return DistinctTypes(GetAllPlayerTurrets());
}

std::vector<AbilityType> PlayerInventory::GetAllPlayerAbilitiesTypes() const {
    return DistinctTypes(GetAllPlayerAbilities());
}

Cards<AbilityItem> PlayerInventory::GetAllGameAbilities() const {
    Cards<AbilityItem> all = playerAbilities->Abilities();
    std::ranges::copy(CurrentDeckList<AbilityItem>().Items(), std::back_inserter(all));
    // Asked for last, since the call gets the cards gathered so far: without the deck's cards in
    // the list, an equipped ability could come back as locked.
    std::ranges::copy(AppData::Instance()->GetLockedAbilities(all), std::back_inserter(all));
    return all;
}

int PlayerInventory::CurrentTurretCount() const {
    return CurrentDeckList<TurretItem>().Count();
}

bool PlayerInventory::HasTurret(const TurretItemPtr& turretItem) const {
    return CurrentDeckList<TurretItem>().Contains(turretItem);
}

bool PlayerInventory::HasAbility(const AbilityItemPtr& abilityItem) const {
    return CurrentDeckList<AbilityItem>().Contains(abilityItem);
}

// Asks whether one more card fits, hence the strict comparison: with a limit of 1, an empty deck
// passes and a deck of one does not.
bool PlayerInventory::CanEquipAbility() const {
    return CurrentDeckList<AbilityItem>().Count() < maxAbilitySelectAllowed;
}

bool PlayerInventory::CanLevelUpTurret(const LevelupCost* cost, TurretType turretType) const {
    return CardLevelling<TurretItem>::CanAfford(*this, cost, turretType);
}

bool PlayerInventory::CanLevelUpAbility(const LevelupCost* cost, AbilityType abilityType) const {
    return CardLevelling<AbilityItem>::CanAfford(*this, cost, abilityType);
}

// A missing row must be ruled out here, because GetInsufficientCoinAmount answers 0 for it, which
// would read as enough.
bool PlayerInventory::EnoughCoinToLevelUpCard(const LevelupCost* cost) const {
    return cost && GetInsufficientCoinAmount(cost) == 0;
}

// Counts real blueprints only, not jokers. A type without a stack counts 0.
bool PlayerInventory::EnoughBlueprints(const LevelupCost* cost, TurretType turretType) const {
    return cost && playerTurretBlueprints->CountOf(turretType) >= cost->BlueprintCost;
}

bool PlayerInventory::EnoughGreenprints(const LevelupCost* cost, AbilityType abilityType) const {
    return cost && playerGreenBlueprints->CountOf(abilityType) >= cost->BlueprintCost;
}

bool PlayerInventory::EnoughLegendaryToken(const LevelupCost* cost) const {
    return cost && NeededCurrencyAmount(LevelResources::Of(cost).legendaryTokens, CurrencyType::LegendaryToken) <= 0;
}

// A price of 500 against a balance of 300 gives 200; against 800 the difference is -300 and the
// answer 0.
int PlayerInventory::GetInsufficientCoinAmount(const LevelupCost* cost) const {
    return cost ? std::max(0, ClampToInt(NeededCurrencyAmount(cost->CoinCost, CurrencyType::Coin))) : 0;
}

int64_t PlayerInventory::NeededCurrencyAmount(int amount, CurrencyType currencyType) const {
    return amount - Hub().GetCurrencyBalance(currencyType);
}

void PlayerInventory::LevelUpTurret(const LevelupCost* cost, const TurretItemPtr& turretItem, bool useGems) {
    CardLevelling<TurretItem>::LevelUp(*this, cost, turretItem, useGems);
}

void PlayerInventory::LevelUpAbility(const LevelupCost* cost, const AbilityItemPtr& abilityItem, bool useGems) {
    CardLevelling<AbilityItem>::LevelUp(*this, cost, abilityItem, useGems);
}

bool PlayerInventory::TryLevelUpTurretWithJokers(const TurretItemPtr& turretItem, int normalPrints, int jokerPrints) {
    return CardLevelling<TurretItem>::TryLevelUpWithJokers(*this, turretItem, normalPrints, jokerPrints);
}

bool PlayerInventory::TryLevelUpAbilityWithJokers(const AbilityItemPtr& abilityItem, int normalPrints,
                                                  int jokerPrints) {
    return CardLevelling<AbilityItem>::TryLevelUpWithJokers(*this, abilityItem, normalPrints, jokerPrints);
}

// turretSum is shared with the preview in CalculateDecreaseTurretLevel, so read and reset it
// between a preview and a real removal, or the two totals mix.
void PlayerInventory::DecreaseTurretLevel(const LevelupCost* levelUpCost, const TurretItemPtr& turretItem) {
    turretSum += CardLevelling<TurretItem>::RemoveLevel(*this, levelUpCost, turretItem);
}

void PlayerInventory::DecreaseAbilityLevel(const LevelupCost* levelUpCost, const AbilityItemPtr& abilityItem) {
    abilitySum += CardLevelling<AbilityItem>::RemoveLevel(*this, levelUpCost, abilityItem);
}

void PlayerInventory::CalculateDecreaseTurretLevel(const LevelupCost* levelUpCost, TurretItem& turretItem) {
    turretSum += CardLevelling<TurretItem>::PreviewRemoveLevel(levelUpCost, turretItem);
}

void PlayerInventory::CalculateDecreaseAbilityLevel(const LevelupCost* levelUpCost, AbilityItem& abilityItem) {
    abilitySum += CardLevelling<AbilityItem>::PreviewRemoveLevel(levelUpCost, abilityItem);
}

} // namespace data
