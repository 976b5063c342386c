#pragma once

#include "battle/cards/DrawCardSystem.h"
#include "foundation/Prelude.h"

namespace battle {

class GameManager;

/// Counts the card suggestions that the player has earned, and opens them one at a time when the battle can take one.
class CardOffers : public Component {
public:
    /// With the one on show.
    int RemainCardSuggestCount() const { return cardSuggestRemain; }
    /// One remains.
    bool IsOfferDue() const;

    bool AreCardSuggestionsDisabledByCheat() const;

    void SuggestCards();
    /// An offer that is already open is shown again with the same cards.
    void ShowSuggestCards();
    void DoneSuggestCard();
    void RefreshCards();
    void ShowCheatSuggestCards(const CardKeys& keys);

    // Fixed hands for trying things out; they leave the counters and the state alone.
    static void GetExtraRangeCards();
    static void GetMoveCards();
    static void GetSwitchCards();

private:
    void CountSuggestion();
    void Open(CardKeys keys);
    static void ShowHand(const CardKeys& keys);
    void ReportOnFirstOffer(const char* eventName) const;

    Ref<GameManager> game;
    FIELDS(game)

    int cardSuggestRemain = 0;
    std::optional<CardKeys> openOffer;
};

} // namespace battle
