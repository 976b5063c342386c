/*
 * Draws cards for the high-power supply and grants them to the current profile. For each opening
 * the configured table is narrowed to the rewards that are eligible, one is picked by weight, and
 * then one of the player's card types is picked by ticket. The lifetime opening count in the
 * profile decides which openings are guaranteed, and it moves only after a successful grant.
 * CanOpen applies the same narrowing without changing the profile, so callers run it before they
 * charge and call Open.
 */
#include "menu/shop/supply/HighPowerSupplyService.h"

#include "analytics/AnalyticManager.h"
#include "data/cards/CardFamily.h"
#include "data/save/UserProfile.h"
#include "economy/rewards/RewardSystem.h"
#include "foundation/math/Saturating.h"
#include "menu/shop/rewards/MergeRewardItems.h"

namespace menu {

using economy::RewardSystem;

namespace {

struct CardPrize {
    RewardType rewardType;
    HighPowerCardKind kind;
    RarityType rarity;
};

// Maps each reward type that the supply can draw to its card kind and rank. A reward type absent
// here is dropped from the table by EligibleRewards.
constexpr CardPrize kPrizes[] = {
    {RewardType::GoodTower, HighPowerCardKind::Turret, RarityType::Uncommon},
    {RewardType::RareTower, HighPowerCardKind::Turret, RarityType::Rare},
    {RewardType::EpicTower, HighPowerCardKind::Turret, RarityType::Epic},
    {RewardType::LegendaryTower, HighPowerCardKind::Turret, RarityType::Legendary},
    {RewardType::GoodSkill, HighPowerCardKind::Ability, RarityType::Uncommon},
    {RewardType::RareSkill, HighPowerCardKind::Ability, RarityType::Rare},
    {RewardType::EpicSkill, HighPowerCardKind::Ability, RarityType::Epic},
    {RewardType::LegendarySkill, HighPowerCardKind::Ability, RarityType::Legendary},
};

// Returns a pointer into kPrizes, which lives as long as the program, or null for a reward type
// that is not listed.
const CardPrize* TryDecodeReward(const Reward& reward) {
    const auto prize = std::ranges::find(kPrizes, reward.rewardType, &CardPrize::rewardType);
    return prize == std::end(kPrizes) ? nullptr : prize;
}

RarityType ForcedRarity(int64_t opening) {
    // Legendary is tested first because every multiple of 50 is also a multiple of 10: opening 50
    // forces Legendary, while 10, 20, 30 and 40 force Epic.
    if (opening % HighPowerSupplyService::LegendaryGuaranteeInterval == 0) return RarityType::Legendary;
    return opening % HighPowerSupplyService::EpicGuaranteeInterval == 0 ? RarityType::Epic : RarityType::None;
}

/// Each once, the deck's first.
template <class Card>
std::vector<typename Card::Type> OwnedTypes() {
    std::vector<typename Card::Type> types;
    for (const CardPtr<Card>& card : OwnedCards<Card>()) {
        // The player may own several cards of one type. Keeping each type once gives it one basic
        // ticket, however many copies there are.
        if (card->CardType() != Card::Type::None && std::ranges::count(types, card->CardType()) == 0)
            types.push_back(card->CardType());
    }
    return types;
}

// Works on its own copy of the table and keeps the order of the remaining rewards. The result is
// empty when nothing can be drawn, which callers must check before they select.
std::vector<Reward> EligibleRewards(std::vector<Reward> table, int64_t opening) {
    const RarityType forced = ForcedRarity(opening);
    const bool ownsTurret = !OwnedTypes<TurretItem>().empty();
    const bool ownsAbility = !OwnedTypes<AbilityItem>().empty();
    std::erase_if(table, [&](const Reward& reward) {
        const CardPrize* prize = TryDecodeReward(reward);
        if (!prize || reward.Amount <= 0 || reward.chance <= 0) return true;
        // A guaranteed opening keeps only the exact rank, so a forced Epic opening cannot yield
        // Legendary.
        if (forced != RarityType::None && forced != prize->rarity) return true;
        // A reward needs at least one owned type of its kind, since the card is later chosen among
        // the owned types; without one there would be no tickets.
        return prize->kind == HighPowerCardKind::Turret ? !ownsTurret : !ownsAbility;
    });
    return table;
}

/// The colour is the rank's, so one type at two ranks stays two entries.
RewardItems MergeDisplayRewards(const RewardItems& rewards) {
    return MergeRewardItems(rewards, [](const RewardItemDTO& item) {
        return std::tuple(item.rewardType, item.Index, item.text, item.color);
    });
}

// Counts equal draws in order of first appearance. Turret 5 Rare, Ability 3 Epic and Turret 5 Rare
// again give "Turret:5:Rare=2|Ability:3:Epic=1".
std::string DescribeDraws(const std::vector<HighPowerDrawResult>& draws) {
    std::vector<std::string> keys;
    for (const HighPowerDrawResult& draw : draws)
        keys.push_back(fmt::format("{}:{}:{}", EnumName(draw.CardKind), draw.CardType, EnumName(draw.Rarity)));
    std::string text;
    for (auto key = keys.begin(); key != keys.end(); ++key) {
        // find returns the first equal key, so a later repeat is skipped; its count was already
        // written with the first.
        if (std::ranges::find(keys, *key) != key) continue;
        text += fmt::format("{}{}={}", text.empty() ? "" : "|", *key, std::ranges::count(keys, *key));
    }
    return text;
}

} // namespace

HighPowerSupplyService::HighPowerSupplyService()
    : HighPowerSupplyService([](int count) { return Random::Range(0, count); },
                             [](float max) { return Random::Range(0.0f, max); }) {}

// The sources can be supplied by the caller, which makes draws repeatable. An empty function is
// rejected here rather than failing at the first draw.
HighPowerSupplyService::HighPowerSupplyService(RandomIndex index, RandomValue value)
    : randomIndex(std::move(index)), randomValue(std::move(value)) {
    if (!randomIndex) throw std::invalid_argument("randomIndex");
    if (!randomValue) throw std::invalid_argument("randomValue");
}

bool HighPowerSupplyService::CanOpen(const std::vector<Reward>& table, int openingCount, std::string& error) {
    error.clear();
    if (table.empty() || openingCount <= 0) {
        error = "No rewards or invalid opening count.";
        return false;
    }
    // Looks at the numbers the openings will have. With 45 openings so far and a count of 10 it
    // checks 46 to 55, so the table needs an eligible Legendary reward for opening 50. The loop
    // ends at the first failure, and the error names that opening.
    for (int i = 1; i <= openingCount && error.empty(); ++i) {
        const int64_t opening = CurrentProfile().highPowerSupply.totalOpenings + i;
        if (EligibleRewards(table, opening).empty())
            error = fmt::format("No eligible {} reward for opening {}.", EnumName(ForcedRarity(opening)), opening);
    }
    return error.empty();
}

HighPowerOpenResult HighPowerSupplyService::Open(const std::vector<Reward>& table, int openingCount) const {
    HighPowerOpenResult result;
    for (int i = 0; i < openingCount; ++i) {
        if (!OpenOnce(table, result)) break;
    }
    // Merging is for display and waits until all openings are done; Draws keeps one entry per
    // granted opening.
    result.Rewards = MergeDisplayRewards(result.Rewards);
    return result;
}

// Chooses an owned type and records the choice in `draw`. With owned types A, B and C and B wished
// for, the tickets are A, B, C, B: B has two chances in four, the others one each. `tickets` must
// not be empty.
template <class Type>
Type HighPowerSupplyService::SelectWeightedCard(std::vector<Type> tickets, const std::vector<Type>& wishlist,
                                                HighPowerDrawResult& draw) const {
    // Taken before bonus tickets are appended. It bounds the loop, so bonus tickets earn no
    // further ones, and marks where they begin: in the example above, index 3 is B's bonus ticket.
    const size_t owned = tickets.size();
    for (size_t i = 0; i < owned; ++i) {
        if (std::ranges::count(wishlist, tickets[i]) > 0) tickets.push_back(tickets[i]);
    }
    const size_t ticket = randomIndex(int(tickets.size()));
    const Type type = tickets.at(ticket);
    draw.CardType = int(type);
    // A wished type counts as a hit through either ticket, while the bonus flag below is set only
    // when the appended one was drawn.
    draw.WasWishlisted = std::ranges::count(wishlist, type) > 0;
    draw.WonWishlistBonusTicket = ticket >= owned;
    return type;
}

bool HighPowerSupplyService::OpenOnce(const std::vector<Reward>& table, HighPowerOpenResult& result) const {
    HighPowerSupplyState& state = CurrentProfile().highPowerSupply;
    // The number is stored only after the grant succeeds, so an opening that fails leaves it free
    // for the next attempt.
    const int64_t opening = state.totalOpenings + 1;
    const std::vector<Reward> candidates = EligibleRewards(table, opening);
    if (candidates.empty()) {
        BetterDebug::LogError(fmt::format("[HighPowerSupply] No valid reward for opening {}.", opening));
        return false;
    }
    // The reference points into `candidates`, which must therefore outlive its last use in this
    // method.
    const Reward& reward = SelectConfiguredReward(candidates);
    // The result cannot be null, because EligibleRewards has removed each reward that does not
    // decode.
    const CardPrize& prize = *TryDecodeReward(reward);
    HighPowerDrawResult draw{.OpeningNumber = opening,
                             .CardKind = prize.kind,
                             .Rarity = prize.rarity,
                             .WasEpicGuarantee = ForcedRarity(opening) == RarityType::Epic,
                             .WasLegendaryGuarantee = ForcedRarity(opening) == RarityType::Legendary};
    RewardItems cards;
    if (prize.kind == HighPowerCardKind::Turret) {
        const TurretType type = SelectWeightedCard(OwnedTypes<TurretItem>(), state.wishlistTurrets, draw);
        cards = RewardSystem::GrantTurretCard(type, prize.rarity, reward.Amount, SinkSourceReason::HighPowerSupply);
    } else {
        const AbilityType type = SelectWeightedCard(OwnedTypes<AbilityItem>(), state.wishlistAbilities, draw);
        cards = RewardSystem::GrantAbilityCard(type, prize.rarity, reward.Amount, SinkSourceReason::HighPowerSupply);
    }
    if (cards.empty()) {
        BetterDebug::LogError(fmt::format("[HighPowerSupply] RewardSystem failed to grant opening {}.", opening));
        return false;
    }
    state.totalOpenings = opening;
    // Adds the number of cards granted, not one per draw: a bonus win with an Amount of 3 adds 3.
    if (draw.WonWishlistBonusTicket) CountUp(state.wishlistBoostedDropCount, reward.Amount);
    result.Draws.push_back(draw);
    std::ranges::move(cards, std::back_inserter(result.Rewards));
    return true;
}

// Subtracts the weights from the roll until it falls below zero. With chances 70, 25 and 5, a roll
// of 80 leaves 10, then -15, and picks the second. The weights need not add up to 100, since the
// roll is scaled to their sum.
const Reward& HighPowerSupplyService::SelectConfiguredReward(const std::vector<Reward>& candidates) const {
    float total = 0;
    for (const Reward& reward : candidates)
        total += reward.chance;
    float roll = randomValue(total);
    for (const Reward& reward : candidates) {
        roll -= reward.chance;
        if (roll < 0) return reward;
    }
    // Reached when the roll equals the total, which the random source may return, or through float
    // rounding. It needs a non-empty list.
    return candidates.back();
}

// Ranges from 10 down to 1: a total of 0 gives 10, 9 gives 1, and 10 starts again at 10.
int HighPowerSupplyService::GetOpeningsUntilEpic(int64_t totalOpenings) {
    return EpicGuaranteeInterval - int(totalOpenings % EpicGuaranteeInterval);
}

int HighPowerSupplyService::GetOpeningsUntilLegendary(int64_t totalOpenings) {
    return LegendaryGuaranteeInterval - int(totalOpenings % LegendaryGuaranteeInterval);
}

void HighPowerSupplyService::LogOpened(const std::string& sku, int requestedOpeningCount, const Price& price,
                                       CurrencyType currency, const HighPowerOpenResult& result) {
    using Draw = HighPowerDrawResult;
    // Counts the draws in which the given flag is set, using the member pointer as the projection.
    const auto count = [&](bool Draw::* flag) { return std::to_string(std::ranges::count(result.Draws, true, flag)); };
    analytics::AnalyticManager::LogEvent("HighPowerSupplyOpened",
                                         {{"sku", sku},
                                          {"requested_open_count", std::to_string(requestedOpeningCount)},
                                          {"granted_open_count", std::to_string(result.Draws.size())},
                                          {"currency", std::string(EnumName(currency))},
                                          {"cost", fmt::format("{}", price.cost)},
                                          {"epic_guarantees", count(&Draw::WasEpicGuarantee)},
                                          {"legendary_guarantees", count(&Draw::WasLegendaryGuarantee)},
                                          {"wishlist_hits", count(&Draw::WasWishlisted)},
                                          {"wishlist_bonus_wins", count(&Draw::WonWishlistBonusTicket)},
                                          {"rewards", DescribeDraws(result.Draws)}});
}

} // namespace menu
