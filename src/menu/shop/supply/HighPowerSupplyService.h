#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/CurrencyType.h"
#include "data/rewards/RewardItemDTO.h"
#include "engine/core/Random.h"

namespace menu {

ENUM(HighPowerCardKind, Turret = 1, Ability = 2)

struct HighPowerDrawResult {
    /// Over the player's lifetime, from 1.
    int64_t OpeningNumber = 0;
    HighPowerCardKind CardKind = HighPowerCardKind::Turret;
    /// The number of the turret or ability type.
    int CardType = 0;
    RarityType Rarity = RarityType::None;
    bool WasEpicGuarantee = false;
    bool WasLegendaryGuarantee = false;
    bool WasWishlisted = false;
    bool WonWishlistBonusTicket = false;
};

struct HighPowerOpenResult {
    RewardItems Rewards;
    std::vector<HighPowerDrawResult> Draws;
};

/// The rules of the shop's card gacha: a rank by weight, with two pity floors, then one of the player's own card types,
/// of which the wish-listed have a second ticket. It neither charges nor saves.
class HighPowerSupplyService {
public:
    static constexpr int EpicGuaranteeInterval = 10;
    static constexpr int LegendaryGuaranteeInterval = 50;

    /// From 0 up to but not including the bound.
    using RandomIndex = std::function<int(int)>;
    /// From 0 to the bound, both included.
    using RandomValue = std::function<float(float)>;

    HighPowerSupplyService();
    HighPowerSupplyService(RandomIndex randomIndex, RandomValue randomValue);

    /// Whether each of the next openings has something to draw; if not, `error` says why.
    static bool CanOpen(const std::vector<Reward>& table, int openingCount, std::string& error);
    /// Stops at an opening that fails, and keeps what was granted until then.
    HighPowerOpenResult Open(const std::vector<Reward>& table, int openingCount) const;

    static int GetOpeningsUntilEpic(int64_t totalOpenings);
    static int GetOpeningsUntilLegendary(int64_t totalOpenings);
    static void LogOpened(const std::string& sku, int requestedOpeningCount, const Price& price, CurrencyType currency,
                          const HighPowerOpenResult& result);

private:
    bool OpenOnce(const std::vector<Reward>& table, HighPowerOpenResult& result) const;
    const Reward& SelectConfiguredReward(const std::vector<Reward>& candidates) const;
    template <class Type>
    Type SelectWeightedCard(std::vector<Type> tickets, const std::vector<Type>& wishlist,
                            HighPowerDrawResult& draw) const;

    RandomIndex randomIndex;
    RandomValue randomValue;
};

} // namespace menu
