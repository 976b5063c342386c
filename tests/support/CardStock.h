#pragma once

#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "menu/cards/collection/CollectionViewData.h"

// Gives the player in force what a test of the card screens needs.
namespace support {

/// Adds copies of the card to the collection, and gives the last of the player's new records.
template <class Card>
data::CardPtr<Card> GiveCards(const Card& card, int count = 1) {
    data::CardPtr<Card> record;
    for (int i = 0; i < count; ++i)
        record = data::CardFamily<Card>::Collection(data::CurrentInventory()).AddCardToDeck(card);
    return record;
}

inline void SetBalance(data::CurrencyType currency, int amount) {
    const auto reason = data::SinkSourceReason::CheatConsole;
    const int change = amount - static_cast<int>(data::Hub().GetCurrencyBalance(currency));
    if (change > 0) data::Hub().AddCurrency(change, currency, false, reason);
    if (change < 0) data::Hub().DecreaseCurrency(-change, currency, reason);
}

/// What the collection page opens the merge screens with.
inline foundation::ScreenDataPtr OwnedCardsData() {
    const auto items = std::make_shared<menu::ItemViewData>();
    items->TurretItems = data::OwnedCards<data::TurretItem>();
    items->AbilityItems = data::OwnedCards<data::AbilityItem>();
    return items;
}

} // namespace support
