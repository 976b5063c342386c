#pragma once

#include <algorithm>

#include "data/records/CardItems.h"

namespace data {

/// The first card of `cards` that equals `card` by value, or null.
template <class Card>
CardPtr<Card> FindEqualCard(const Cards<Card>& cards, const Card& card) {
    const auto found = std::ranges::find_if(cards, [&](const auto& held) { return AreCardsEqual(*held, card); });
    return found == cards.end() ? nullptr : *found;
}

/// The first card of `cards` of that type, or null.
template <class Card>
CardPtr<Card> FindCardOfType(const Cards<Card>& cards, typename Card::Type type) {
    const auto found = std::ranges::find_if(cards, [&](const auto& held) { return held->CardType() == type; });
    return found == cards.end() ? nullptr : *found;
}

/// Whether `cards` holds this very record.
template <class Card>
bool HoldsCard(const Cards<Card>& cards, const CardPtr<Card>& card) {
    return std::ranges::find(cards, card) != cards.end();
}

/// A list of cards of one family, used for decks and collections alike. It stores copies and removes by identity.
template <class Card>
class CardList {
public:
    Cards<Card>& Items() { return cards; }
    const Cards<Card>& Items() const { return cards; }
    int Count() const { return static_cast<int>(cards.size()); }

    /// Appends a copy of the card and returns the stored record.
    CardPtr<Card> AddCardToDeck(const Card& card) { return cards.emplace_back(CopyCard(card)); }
    void RemoveCardFromDeck(CardPtr<Card> card) { std::erase(cards, card); }
    void Replace(const Card& card, int index) { cards.at(static_cast<size_t>(index)) = CopyCard(card); }
    void Clear() { cards.clear(); }

    /// Whether the list holds a card of this type, whatever its rank and level.
    bool HasEqual(typename Card::Type type) const { return FindCardOfType(cards, type) != nullptr; }
    /// Whether the list holds this very record.
    bool Contains(const CardPtr<Card>& card) const { return HoldsCard(cards, card); }

    void OnDeserialized() { std::erase(cards, nullptr); }

protected:
    Cards<Card> cards;
};

class PlayerTurrets : public CardList<TurretItem> {
public:
    static constexpr int kDeckSize = 6;
    static constexpr int kUnlimited = -1;

    /// The capacity as a deck; it is not saved.
    int maxNumber = kDeckSize;

    Cards<TurretItem>& Turrets() { return cards; }
    const Cards<TurretItem>& Turrets() const { return cards; }
    bool CanEquip() const { return maxNumber == kUnlimited || Count() < maxNumber; }
    /// Moves every card of this list, the current deck's, into the collection.
    void UnequipAll();

    FIELDS(Named("Turrets", cards))
};

class PlayerAbility : public CardList<AbilityItem> {
public:
    Cards<AbilityItem>& Abilities() { return cards; }
    const Cards<AbilityItem>& Abilities() const { return cards; }
    /// Moves every card of this list, the current deck's, into the collection.
    void UnequipAll();

    FIELDS(Named("Abilities", cards))
};

/// One saved deck. The current deck's cards are owned; the other decks hold equal copies of owned cards.
struct PlayerDeckItem {
    std::shared_ptr<data::PlayerTurrets> PlayerTurrets = std::make_shared<data::PlayerTurrets>();
    std::shared_ptr<PlayerAbility> PlayerAbilities = std::make_shared<PlayerAbility>();

    void OnDeserialized();

    FIELDS(PlayerTurrets, PlayerAbilities)
};

} // namespace data
