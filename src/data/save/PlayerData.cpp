/*
 * Creates, finds and grants cards, and sets up the cards of a new, tutorial or reset player. A
 * granted card goes through one template for turrets and abilities, which records a claim for a
 * type not owned before, stores the card in the collection and reports it to the quests. The deck
 * is reached through the current save, while the collection hangs on this object's `inventory`, so
 * the setup methods have to replace both. They put new lists in place of the old ones instead of
 * emptying them.
 */
#include "data/save/PlayerData.h"

#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "data/design/cards/DefaultInventoryData.h"
#include "data/progression/ProgressionSystem.h"
#include "data/quests/QuestDataCollector.h"
#include "foundation/math/DrawOne.h"

namespace data {
namespace {

constexpr int kPrintTypesPerGrant = 3;

const DefaultInventoryData& Defaults() {
    return *AppData::Instance()->defaultInventoryData;
}

/// A new list with copies of the first `limit` cards.
template <class List, class Card>
std::shared_ptr<List> NewList(const std::vector<Card>& cards, size_t limit = SIZE_MAX) {
    auto list = std::make_shared<List>();
    // With five cards and a limit of four, the first four are added. The default limit exceeds any
    // list's size, so `min` then picks the size.
    for (size_t i = 0; i < std::min(cards.size(), limit); ++i)
        list->AddCardToDeck(cards[i]);
    return list;
}

std::shared_ptr<PlayerAbility> NewListWithCommon(AbilityType type) {
    return NewList<PlayerAbility>(std::vector{*PlayerData::CreateAbilityItem(type, RarityType::Common)});
}

void DealTutorialDeck() {
    // Replaces both lists of the deck at once. The turrets come from the design data, but the
    // ability is fixed here.
    CurrentDeck() = {NewList<PlayerTurrets>(Defaults().tutorialTurrets, DefaultInventoryData::kTutorialDeckSize),
                     NewListWithCommon(AbilityType::RainBomb)};
}

template <class Card>
CardPtr<Card> AddToCollection(const PlayerInventory& inventory, const Card& card) {
    using Family = CardFamily<Card>;
    const std::string name = EnumName(card.CardType());
    // Must run before the card is stored below, or its type would be found each time and no claim
    // would be recorded.
    if (!FindCardOfType(OwnedCards<Card>(inventory), card.CardType())) {
        NewClaim claim{.name = name, .isNew = true};
        // `kClaimedType` is a member pointer, so this one line fills the field that belongs to the
        // card's family.
        claim.*Family::kClaimedType = card.CardType();
        CurrentProfile().newClaims.push_back(claim);
    }
    CardPtr<Card> stored = Family::Collection(inventory).AddCardToDeck(card);
    QuestDataCollector::Report(Family::kQuestDataType, name, 1, true);
    return stored;
}

/// Spreads the prints over three types drawn from the current deck.
template <class Card>
void GrantPrints(const PlayerInventory& inventory, int amount) {
    const Cards<Card>& deck = CurrentDeckList<Card>().Items();
    // An empty deck offers no types to draw, so the prints are not granted at all.
    if (deck.empty()) return;
    std::vector<typename Card::Type> types;
    // Each draw is made from the whole deck, so a type can come up twice. Laser, Laser and Tesla
    // give Laser two of the three places, and a deck of one card fills all three.
    for (int i = 0; i < kPrintTypesPerGrant; ++i)
        types.push_back(DrawOne(deck)->CardType());
    // Each print draws its own type, so the split varies: ten prints may fall as five, three and
    // two. An amount of zero or less adds none.
    for (int i = 0; i < amount; ++i)
        CardFamily<Card>::AddPrints(inventory, DrawOne(types), 1);
}

} // namespace

TurretItemPtr PlayerData::CreateTurretItem(TurretType turretType, RarityType rarityType) {
    // The class of a turret is asked of `AppData` here, not taken from `GetClassWithTurretType`,
    // whereas abilities use the fixed table in this class.
    return CopyCard(TurretItem{turretType, rarityType, AppData::Instance()->GetClassTypeByTurretType(turretType)});
}

AbilityItemPtr PlayerData::CreateAbilityItem(AbilityType abilityType, RarityType rarityType) {
    return CopyCard(AbilityItem{abilityType, rarityType, GetClassWithAbilityType(abilityType)});
}

// A type without a case gets `None`, so a new turret needs a case here to have a class.
ClassType PlayerData::GetClassWithTurretType(TurretType turretType) {
    switch (turretType) {
    case TurretType::Cannon:
    case TurretType::Mortar:
    case TurretType::SkyGuard:
        return ClassType::Vanguard;
    case TurretType::Spike:
    case TurretType::Vulcan:
    case TurretType::Garrison:
    case TurretType::DroneLauncher:
        return ClassType::Swift;
    case TurretType::Tesla:
    case TurretType::FrostGun:
    case TurretType::Laser:
    case TurretType::FireWorks:
        return ClassType::Elemental;
    case TurretType::Bowling:
    case TurretType::Mines:
        return ClassType::Utility;
    default:
        return ClassType::None;
    }
}

// `CreateAbilityItem` stores this result in the card, so a new ability without a case here yields
// cards of class `None`.
ClassType PlayerData::GetClassWithAbilityType(AbilityType abilityType) {
    switch (abilityType) {
    case AbilityType::RainBomb:
    case AbilityType::TroopCalls:
        return ClassType::Swift;
    case AbilityType::Shield:
        return ClassType::Vanguard;
    case AbilityType::ElectricalPath:
    case AbilityType::FrostFall:
    case AbilityType::BoomBlast:
        return ClassType::Elemental;
    case AbilityType::SleepMist:
    case AbilityType::CombatCharge:
        return ClassType::Utility;
    default:
        return ClassType::None;
    }
}

std::shared_ptr<PlayerInventory> PlayerData::DefaultInventory() {
    auto fresh = std::make_shared<PlayerInventory>();
    fresh->playerTurrets = NewList<PlayerTurrets>(Defaults().defaultTurrets);
    // The deck starts with the first `kDeckSize` of the same turrets that fill the collection, in
    // the order of the design data.
    fresh->playerCurrentTurrets = NewList<PlayerTurrets>(Defaults().defaultTurrets, PlayerTurrets::kDeckSize);
    fresh->playerCurrentAbilities = NewList<PlayerAbility>(Defaults().defaultAbilities);
    return fresh;
}

Cards<TurretItem>& PlayerData::SelectedTurrets() const {
    return CurrentDeckList<TurretItem>().Items();
}

Cards<AbilityItem>& PlayerData::SelectedAbilities() const {
    return CurrentDeckList<AbilityItem>().Items();
}

bool PlayerData::HasEnoughCards() const {
    // Counts turrets alone, so the number of abilities has no influence. The count must match
    // exactly.
    return inventory->CurrentTurretCount() == PlayerTurrets::kDeckSize;
}

TurretItemPtr PlayerData::GetTurretItemByType(TurretType turretType) const {
    return FindCardOfType(SelectedTurrets(), turretType);
}

TurretItemPtr PlayerData::FindTurret(TurretType turretType) const {
    return FindCardOfType(inventory->GetAllPlayerTurrets(), turretType);
}

AbilityItemPtr PlayerData::FindAbility(AbilityType abilityType) const {
    return FindCardOfType(inventory->GetAllPlayerAbilities(), abilityType);
}

TurretItemPtr PlayerData::FindCurrentItemTurret(TurretType turretType, int level, RarityType rarityType) const {
    return FindEqualCard(inventory->GetAllPlayerTurrets(), TurretItem{turretType, rarityType, ClassType::None, level});
}

TurretItemPtr PlayerData::AddTurretToInventory(const TurretItem& turretItem) {
    return AddToCollection(*inventory, turretItem);
}

AbilityItemPtr PlayerData::AddAbilityToInventory(const AbilityItem& abilityItem) {
    return AddToCollection(*inventory, abilityItem);
}

void PlayerData::GrantBlueprints(int amount) {
    GrantPrints<TurretItem>(*inventory, amount);
}

void PlayerData::GrantGreenprints(int amount) {
    GrantPrints<AbilityItem>(*inventory, amount);
}

void PlayerData::GrantRandomTurret(RarityType rarity) {
    // The draw is limited to turret types the player already has, so this never introduces a new
    // one. With none, nothing is granted.
    const std::vector<TurretType> types = inventory->GetAllPlayerTurretsTypes();
    if (!types.empty()) AddTurretToInventory(*CreateTurretItem(DrawOne(types), rarity));
}

void PlayerData::SetProgressionData(std::shared_ptr<PlayerReachedEventProgression> progression) {
    playerReachedEventProgression = std::move(progression);
}

std::shared_ptr<PlayerReachedEventProgression> PlayerData::ResetProgressionData() {
    // A new object replaces the old one, so a holder of the old pointer keeps the old list.
    // `CompleteProfile` stores the returned pointer in the profile as well, and both then refer to
    // the same events.
    playerReachedEventProgression = std::make_shared<PlayerReachedEventProgression>();
    for (const std::string& name : Defaults().defaultEvents) {
        // `hasReached` is not named here and so keeps its default, `kNotReached`.
        playerReachedEventProgression->eventProgressions.push_back({.eventName = name});
    }
    return playerReachedEventProgression;
}

void PlayerData::SetPreTutorialData() {
    DealTutorialDeck();
    inventory->currentChapter = 0;
    inventory->maxAbilitySelectAllowed = 1;
    inventory->playerTurrets = std::make_shared<PlayerTurrets>();
    // The collection gets a different ability from the one in the tutorial deck, which holds
    // `RainBomb`.
    inventory->playerAbilities = NewListWithCommon(AbilityType::Shield);
    inventory->playerTurretBlueprints = std::make_shared<PlayerBlueprints>();
    inventory->playerGreenBlueprints = std::make_shared<PlayerGreenBlueprints>();
    inventory->jokerInventory = std::make_shared<JokerInventory>();
}

void PlayerData::SetPostTutorialCards() {
    // Unlike `SetPreTutorialData`, this leaves the chapter, the abilities in the collection, the
    // prints and the jokers as they are.
    DealTutorialDeck();
    inventory->playerTurrets = std::make_shared<PlayerTurrets>();
    const auto& allTurrets = Defaults().AllTurrets;
    const auto tesla = std::ranges::find(allTurrets, TurretType::Tesla, &TurretItem::turretType);
    // The collection was emptied above, so it holds only this card, or nothing if the design data
    // lists no Tesla.
    if (tesla != allTurrets.end()) inventory->playerTurrets->AddCardToDeck(*tesla);
}

void PlayerData::ResetData() {
    const std::shared_ptr<PlayerInventory> defaults = DefaultInventory();
    // The deck and the inventory take over the lists of `defaults`, which live on when it goes out
    // of scope. Prints, `maxAbilitySelectAllowed` and the reached events are not touched by this
    // method.
    CurrentDeck() = {defaults->playerCurrentTurrets, defaults->playerCurrentAbilities};
    inventory->currentChapter = 0;
    inventory->playerTurrets = defaults->playerTurrets;
    inventory->playerAbilities = defaults->playerAbilities;
    inventory->jokerInventory = defaults->jokerInventory;
}

void PlayerData::CreateDefaultData() {
    UserProfile& profile = CurrentProfile();
    // Writes to the current player's data, which need not be the object this is called on.
    CurrentPlayerData().inventory = DefaultInventory();
    profile.mainHallStatLevels = std::make_shared<MainHallStatLevels>();
    profile.mainHallStatLevels->ResetData();
    ProgressionSystem::ResetData();
    // Comes last, so that the save includes the new inventory, hall levels and progression.
    Hub().SaveProfile();
}

void PlayerData::OnDeserialized() {
    if (!playerReachedEventProgression)
        playerReachedEventProgression = std::make_shared<PlayerReachedEventProgression>();
    // The other methods use `inventory` without a check, so a save that lacks it gets an empty one
    // here. `EnsureInitialized` then runs for a loaded inventory as well as for a new one.
    if (!inventory) inventory = std::make_shared<PlayerInventory>();
    inventory->EnsureInitialized();
}

} // namespace data
