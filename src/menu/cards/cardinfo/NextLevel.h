#pragma once

#include "data/cards/CardItems.h"
#include "data/cards/rules/JokerUpgradeService.h"

namespace menu {

/// The price of a card's next level, against what the player has.
struct NextLevel {
    /// False at the top level of the card's rank.
    bool exists = false;
    bool enoughCoins = false;
    JokerUpgradeQuote quote;

    static NextLevel Of(const TurretItem& card);
    static NextLevel Of(const AbilityItem& card);

    bool EnoughPrints() const { return !quote.NeedsJokers(); }
    bool EnoughTokens() const { return quote.LegendaryTokensOwned >= quote.LegendaryTokenCost; }
    /// Coins are left out, as missing ones can be bought.
    bool HasMaterials() const { return exists && EnoughPrints() && EnoughTokens(); }
    bool CanUpgrade() const { return HasMaterials() && enoughCoins; }
    bool CanUseJokers() const { return exists && quote.CanUse(); }

    void SpendLegendaryTokenCost(SinkSourceReason reason) const;
};

} // namespace menu
