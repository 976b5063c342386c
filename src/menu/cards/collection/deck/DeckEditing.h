#pragma once

#include "data/cards/CardList.h"

namespace menu {

/// What the deck editor does to the saved decks. No card is ever gained or lost by it, and each change is saved.
namespace DeckEditing {

/// Makes that deck the current one. False when it already is, or does not exist.
bool SelectDeck(int index);
bool IsCurrentDeckEmpty();
void EmptyCurrentDeck();
PlayerDeckItem CloneDeck(const PlayerDeckItem& deck);
/// Fills the current deck with those cards of `copy` that the player still owns.
void ApplyDeckToCurrentDeck(const PlayerDeckItem& copy);

/// Puts a card of the collection in the place of the deck's `replaced`. False when either is not where it should be.
template <class Card>
bool SwapIntoDeck(CardPtr<Card> card, CardPtr<Card> replaced);

} // namespace DeckEditing

} // namespace menu
