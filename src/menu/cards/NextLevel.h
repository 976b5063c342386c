#pragma once

#include "data/cards/rules/JokerUpgradeService.h"
#include "data/records/CardItems.h"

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

    static bool CanPay(int64_t coins);
    void SpendLegendaryTokenCost(SinkSourceReason reason) const;
};

/// How far the player can raise a card at once, and for how many coins.
struct UpgradePlan {
    int level = 0;
    int64_t coins = 0;

    template <class Card>
    static UpgradePlan Of(Card card) {
        UpgradePlan plan{card.level};
        int64_t prints = 0, tokens = 0;
        for (NextLevel next = NextLevel::Of(card); next.exists; next = NextLevel::Of(card)) {
            prints += next.quote.RequiredPrints;
            tokens += next.quote.LegendaryTokenCost;
            const int64_t coins = plan.coins + next.quote.CoinCost;
            const bool hasMaterials =
                prints <= next.quote.NormalPrintsOwned && tokens <= next.quote.LegendaryTokensOwned;
            if (!hasMaterials || !NextLevel::CanPay(coins)) break;
            plan = {++card.level, coins};
        }
        return plan;
    }
};

} // namespace menu
