#include "data/cards/CardList.h"

#include "data/CurrentSave.h"
#include "data/cards/decks/DeckRules.h"

namespace data {
namespace {

/// The list is a snapshot, because each step removes a card from the deck.
template <class Card>
void UnequipEach(Cards<Card> cards) {
    for (const CardPtr<Card>& card : cards)
        DeckRules::UnEquip(card);
    Hub().SaveProfile();
}

} // namespace

void PlayerTurrets::UnequipAll() {
    UnequipEach(cards);
}

void PlayerAbility::UnequipAll() {
    UnequipEach(cards);
}

void PlayerDeckItem::OnDeserialized() {
    if (!PlayerTurrets) PlayerTurrets = std::make_shared<data::PlayerTurrets>();
    if (!PlayerAbilities) PlayerAbilities = std::make_shared<PlayerAbility>();
}

} // namespace data
