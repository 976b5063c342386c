#pragma once

#include "data/records/CardItems.h"

/// Moves cards between the collection and the current deck, which holds at most one card of each type. The templates
/// serve `TurretItem` and `AbilityItem`. A card that its source list does not hold (a stale view, a second tap)
/// changes nothing.
namespace data::DeckRules {

/// An equipping was refused. Carries the key of the text that says so.
inline Event<std::string_view> OnDeckFull;

inline constexpr int kDeckCount = 4;
/// The preference that is 1 from a change of the deck's turrets until the next battle counts it for the quests.
inline constexpr const char* kNewDeckPreference = "NewDeck";

/// Adds decks to the profile until it has four; the first takes over the inventory's own lists.
void CheckForDeckCount();

/// Puts a card of the collection at the end of the deck, swapping out a card of its type, and saves. A full deck stays
/// as it is, which `showToast` tells the player.
template <class Card>
void Equip(CardPtr<Card> card, bool showToast);

template <class Card>
void UnEquip(CardPtr<Card> card);

} // namespace data::DeckRules
