#include "menu/cards/collection/deck/DeckEditing.h"

#include "data/AppData.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "data/cards/decks/DeckRules.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace menu {

namespace DeckEditing {

namespace {

template <class Card>
CardList<Card>& Collection() {
    return CardFamily<Card>::Collection(CurrentInventory());
}

template <class Card>
void AddCopies(const CardList<Card>& from, CardList<Card>& to) {
    for (const CardPtr<Card>& card : from.Items())
        to.AddCardToDeck(*card);
}

void ReturnDeckCardsToInventory() {
    AddCopies(CurrentDeckList<TurretItem>(), Collection<TurretItem>());
    AddCopies(CurrentDeckList<AbilityItem>(), Collection<AbilityItem>());
}

/// Makes the current deck of the collection's cards that equal those of `model`. One that the collection lacks is left
/// out: kept in the deck, it would be a card made from nothing.
template <class Card>
void RemoveDeckCardsFromInventory(const PlayerDeckItem& model) {
    const Cards<Card> wanted = CardFamily<Card>::ListOf(model).Items();
    CardList<Card>& deck = CurrentDeckList<Card>();
    deck.Clear();
    for (const CardPtr<Card>& card : wanted) {
        const CardPtr<Card> owned = FindEqualCard(Collection<Card>().Items(), *card);
        if (!owned) continue;
        deck.AddCardToDeck(*owned);
        Collection<Card>().RemoveCardFromDeck(owned);
    }
}

/// The upgrades that a battle offers follow the deck's abilities.
void Commit() {
    AppData::Instance()->UpdatePlayerUpgradeData();
    Hub().SaveProfile();
}

void RefillAndCommit(const PlayerDeckItem& model) {
    RemoveDeckCardsFromInventory<TurretItem>(model);
    RemoveDeckCardsFromInventory<AbilityItem>(model);
    Commit();
}

} // namespace

bool SelectDeck(int index) {
    const PlayerDeckItem& current = CurrentDeck();
    UserProfile& profile = CurrentProfile();
    if (index < 0 || index >= std::ssize(profile.PlayerDecks) || &profile.PlayerDecks[index] == &current) return false;
    ReturnDeckCardsToInventory();
    profile.selectedDeckIndex = index;
    RefillAndCommit(CurrentDeck());
    return true;
}

bool IsCurrentDeckEmpty() {
    return CurrentDeckList<TurretItem>().Count() == 0 && CurrentDeckList<AbilityItem>().Count() == 0;
}

void EmptyCurrentDeck() {
    ApplyDeckToCurrentDeck({});
}

PlayerDeckItem CloneDeck(const PlayerDeckItem& deck) {
    PlayerDeckItem clone;
    AddCopies(*deck.PlayerTurrets, *clone.PlayerTurrets);
    AddCopies(*deck.PlayerAbilities, *clone.PlayerAbilities);
    return clone;
}

void ApplyDeckToCurrentDeck(const PlayerDeckItem& copy) {
    ReturnDeckCardsToInventory();
    RefillAndCommit(copy);
}

template <class Card>
bool SwapIntoDeck(CardPtr<Card> card, CardPtr<Card> replaced) {
    Cards<Card>& deck = CurrentDeckList<Card>().Items();
    const auto place = std::ranges::find(deck, replaced);
    if (place == deck.end() || !Collection<Card>().Contains(card)) return false;

    if (std::is_same_v<Card, TurretItem>) Device().preferences->SetInt(DeckRules::kNewDeckPreference, 1);
    Collection<Card>().AddCardToDeck(*replaced);
    Collection<Card>().RemoveCardFromDeck(card);
    *place = CopyCard(*card);
    Commit();
    return true;
}

template bool SwapIntoDeck(TurretItemPtr, TurretItemPtr);
template bool SwapIntoDeck(AbilityItemPtr, AbilityItemPtr);

} // namespace DeckEditing

} // namespace menu
