/*
 * Keeps the current deck and the collection as two lists between which a card moves, so that a
 * card leaves one when it enters the other. Equipping first settles where the slot comes from, a
 * card of the same type or a free place, and only then moves the new card. Successful changes end
 * with a save; refused ones return before anything has moved.
 */
#include "data/cards/decks/DeckRules.h"

#include "data/cards/CardFamily.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace data::DeckRules {
namespace {

template <class Card>
constexpr bool kIsTurret = std::is_same_v<Card, TurretItem>;

template <class Card>
bool HasFreeSlot() {
    return kIsTurret<Card> ? CurrentDeck().PlayerTurrets->CanEquip() : CurrentInventory().CanEquipAbility();
}

template <class Card>
void ReportDeckIsFull() {
    OnDeckFull(kIsTurret<Card> ? "_MSG_DECK_IS_FULL" : "_MSG_MAXIMUM_NUMBER_OF_SKILLS");
}

// The removal comes first, so `card` must be a pointer that the caller holds, not a reference to
// the list's own element, which would be gone when the add reads it.
template <class Card>
void Move(const CardPtr<Card>& card, CardList<Card>& from, CardList<Card>& to) {
    from.RemoveCardFromDeck(card);
    to.AddCardToDeck(*card);
}

} // namespace

void CheckForDeckCount() {
    std::vector<PlayerDeckItem>& decks = CurrentProfile().PlayerDecks;
    if (decks.empty()) {
        const PlayerInventory& inventory = CurrentInventory();
        // This must precede the resize, which would otherwise fill the first place with an empty
        // deck and lose the link to the inventory's lists.
        decks.push_back({inventory.playerCurrentTurrets, inventory.playerCurrentAbilities});
    }
    // The resize only adds: a profile with more than four decks keeps them.
    if (decks.size() < kDeckCount) decks.resize(kDeckCount);
}

template <class Card>
void Equip(CardPtr<Card> card, bool showToast) {
    CardList<Card>& deck = CurrentDeckList<Card>();
    CardList<Card>& collection = CardFamily<Card>::Collection(CurrentInventory());
    if (!collection.Contains(card)) return;

    // A card of the same type gives up its slot, so a swap works even in a full deck. Free space
    // is asked for only when the type is new to the deck.
    if (const CardPtr<Card> sameType = FindCardOfType(deck.Items(), card->CardType())) {
        Move(sameType, deck, collection);
    } else if (!HasFreeSlot<Card>()) {
        if (showToast) ReportDeckIsFull<Card>();
        return;
    }
    Move(card, collection, deck);
    if (kIsTurret<Card>) Device().preferences->SetInt(kNewDeckPreference, 1);
    Hub().SaveProfile();
}

template <class Card>
void UnEquip(CardPtr<Card> card) {
    CardList<Card>& deck = CurrentDeckList<Card>();
    if (!deck.Contains(card)) return;
    Move<Card>(card, deck, CardFamily<Card>::Collection(CurrentInventory()));
    Hub().SaveProfile();
}

template void Equip(TurretItemPtr, bool);
template void Equip(AbilityItemPtr, bool);
template void UnEquip(TurretItemPtr);
template void UnEquip(AbilityItemPtr);

} // namespace data::DeckRules
