#pragma once

#include "data/CurrentSave.h"
#include "data/enums/QuestTypes.h"

// Turret cards and ability cards follow the same rules. The rules are written once, as templates over the card record,
// and ask `CardFamily` for what differs.
namespace data {

template <class Card>
struct CardFamily;

template <>
struct CardFamily<TurretItem> {
    /// What analytics events and quest keys call the family.
    static constexpr const char* kName = "Turret";
    static constexpr JokerKind kJokerCard = JokerKind::TurretCard;
    static constexpr JokerKind kJokerPrint = JokerKind::Blueprint;
    static constexpr SinkSourceReason kUpgradeReason = SinkSourceReason::UpgradeTurret;
    static constexpr SinkSourceReason kTransferReason = SinkSourceReason::TransferTurret;
    static constexpr QuestDataType kQuestDataType = QuestDataType::Turret;
    static constexpr auto kClaimedType = &NewClaim::turretType;

    static PlayerTurrets& ListOf(const PlayerDeckItem& deck) { return *deck.PlayerTurrets; }
    static PlayerTurrets& Collection(const PlayerInventory& inventory) { return *inventory.playerTurrets; }
    static int CountPrints(const PlayerInventory& inventory, TurretType type) {
        return inventory.playerTurretBlueprints->CountOf(type);
    }
    static void AddPrints(const PlayerInventory& inventory, TurretType type, int count) {
        inventory.playerTurretBlueprints->AddTurretBlueprint({type, count});
    }
    static void RemovePrints(const PlayerInventory& inventory, TurretType type, int count) {
        inventory.playerTurretBlueprints->RemoveTurretBlueprint(type, count);
    }
};

template <>
struct CardFamily<AbilityItem> {
    static constexpr const char* kName = "Ability";
    static constexpr JokerKind kJokerCard = JokerKind::AbilityCard;
    static constexpr JokerKind kJokerPrint = JokerKind::Greenprint;
    static constexpr SinkSourceReason kUpgradeReason = SinkSourceReason::UpgradeAbility;
    static constexpr SinkSourceReason kTransferReason = SinkSourceReason::TransferAbility;
    static constexpr QuestDataType kQuestDataType = QuestDataType::Ability;
    static constexpr auto kClaimedType = &NewClaim::abilityType;

    static PlayerAbility& ListOf(const PlayerDeckItem& deck) { return *deck.PlayerAbilities; }
    static PlayerAbility& Collection(const PlayerInventory& inventory) { return *inventory.playerAbilities; }
    static int CountPrints(const PlayerInventory& inventory, AbilityType type) {
        return inventory.playerGreenBlueprints->CountOf(type);
    }
    static void AddPrints(const PlayerInventory& inventory, AbilityType type, int count) {
        inventory.playerGreenBlueprints->AddGreenPrint({type, count});
    }
    static void RemovePrints(const PlayerInventory& inventory, AbilityType type, int count) {
        inventory.playerGreenBlueprints->RemoveBlueprint(type, count);
    }
};

template <class Card>
CardList<Card>& CurrentDeckList() {
    return CardFamily<Card>::ListOf(CurrentDeck());
}

/// The player's own records: the current deck's, then the collection's.
template <class Card>
Cards<Card> OwnedCards(const PlayerInventory& inventory = CurrentInventory()) {
    Cards<Card> owned = CurrentDeckList<Card>().Items();
    const Cards<Card>& collection = CardFamily<Card>::Collection(inventory).Items();
    owned.insert(owned.end(), collection.begin(), collection.end());
    return owned;
}

/// Whether this very record is the player's.
template <class Card>
bool IsOwned(const CardPtr<Card>& card, const PlayerInventory& inventory = CurrentInventory()) {
    return CurrentDeckList<Card>().Contains(card) || CardFamily<Card>::Collection(inventory).Contains(card);
}

/// Calls `visit` with this family's list of every saved deck but the current one.
template <class Card, class Visit>
void ForEachOtherDeck(Visit visit) {
    const PlayerDeckItem& current = CurrentDeck();
    for (const PlayerDeckItem& deck : CurrentProfile().PlayerDecks) {
        if (&deck != &current) visit(CardFamily<Card>::ListOf(deck));
    }
}

/// Changes an owned card's level together with that of its copy in each other deck, so that a deck switch still
/// finds it.
template <class Card>
void ShiftLevelInAllDecks(Card& card, int levels) {
    ForEachOtherDeck<Card>([&](CardList<Card>& deck) {
        if (const CardPtr<Card> copy = FindEqualCard(deck.Items(), card)) copy->level += levels;
    });
    card.level += levels;
}

} // namespace data
