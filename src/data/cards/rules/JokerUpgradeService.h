#pragma once

#include "data/cards/PlayerInventory.h"

namespace data {

/// What one card level would take when joker prints make up for the missing prints.
struct JokerUpgradeQuote {
    int RequiredPrints = 0;
    int NormalPrintsOwned = 0;
    int NormalPrintsToSpend = 0;
    int JokerPrintsOwned = 0;
    int JokerPrintsToSpend = 0;
    int CoinCost = 0;
    int LegendaryTokensOwned = 0;
    int LegendaryTokenCost = 0;

    bool NeedsJokers() const { return JokerPrintsToSpend > 0; }
    /// Coins play no part in it: the ledger tests them when it charges them.
    bool CanUse() const {
        return NeedsJokers() && JokerPrintsOwned >= JokerPrintsToSpend && LegendaryTokensOwned >= LegendaryTokenCost;
    }
};

/// Quotes and commits a level-up paid with joker prints. The caller charges the coins and the legendary tokens.
class JokerUpgradeService {
public:
    static JokerUpgradeQuote QuoteTurret(PlayerInventory& inventory, const LevelupCost* cost, TurretType type);
    static JokerUpgradeQuote QuoteAbility(PlayerInventory& inventory, const LevelupCost* cost, AbilityType type);
    static bool TryCommitTurret(PlayerInventory& inventory, const LevelupCost* cost, const TurretItemPtr& item);
    static bool TryCommitAbility(PlayerInventory& inventory, const LevelupCost* cost, const AbilityItemPtr& item);
};

} // namespace data
