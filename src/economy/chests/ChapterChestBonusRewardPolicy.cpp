/*
 * Builds the list of possible bonuses for a chest type and chapter, then filters it by chance.
 * `GetPotentialRewards` is the single source of that list; the guaranteed and the rolled rewards
 * both pass through `RollRewards` and differ only in the predicate. A chest type without a rank
 * configuration gives an empty list.
 */
#include "economy/chests/ChapterChestBonusRewardPolicy.h"

#include "data/design/cards/CardProgressionRules.h"
#include "foundation/math/Saturating.h"

namespace economy {

namespace {

void Offer(std::vector<Reward>& rewards, RewardType kind, int amount, float chancePercent,
           RarityType rank = RarityType::None) {
    // Amounts below 1 and chances of 0 or less never enter the list. A higher chance is cut to
    // `kCertain`, so no listed chance exceeds it.
    if (amount >= 1 && chancePercent > 0)
        rewards.push_back({kind, amount, std::min(chancePercent, Reward::kCertain), rank});
}

void OfferCard(std::vector<Reward>& rewards, RewardType kind, const std::optional<JokerCardChanceRewardConfig>& card) {
    if (card && CardProgressionRules::IsPlayableRank(card->rarityType))
        Offer(rewards, kind, card->amount, card->chancePercent, card->rarityType);
}

} // namespace

std::vector<Reward> ChapterChestBonusRewardPolicy::GetPotentialRewards(const ChapterChestBonusConfig& config,
                                                                       ChestType chestType, int chapterIndex) {
    std::vector<Reward> rewards;
    const ChapterChestBonusRankConfig* bonus = config.GetRankConfig(chestType);
    if (!bonus) return rewards;

    const auto& blueprints = bonus->jokerBlueprints;
    const auto greenprints = bonus->jokerGreenprints.value_or(ScaledChanceRewardConfig{});
    const auto tokens = bonus->legendaryToken.value_or(FixedChanceRewardConfig{});
    // Chapters count from 1 here: index 4 becomes chapter 5, and index -1 gives 0, which is raised
    // to 1. The saturating add keeps the largest index from overflowing.
    const int chapter = std::max(1, SaturatingAdd(chapterIndex, 1));
    // Greenprints scale from this amount, so it is worked out first. It stays their base even when
    // the blueprints themselves are not offered because of their chance.
    const int blueprintAmount = blueprints ? blueprints->CalculateAmount(chapter) : 0;
    if (blueprints) Offer(rewards, RewardType::JokerBlueprint, blueprintAmount, blueprints->chancePercent);
    Offer(rewards, RewardType::JokerGreenprint, greenprints.CalculateAmount(blueprintAmount),
          greenprints.chancePercent);
    Offer(rewards, RewardType::LegendaryToken, tokens.amount, tokens.chancePercent);
    OfferCard(rewards, RewardType::JokerTurretCard, bonus->jokerTurretCard);
    OfferCard(rewards, RewardType::JokerAbilityCard, bonus->jokerAbilityCard);
    return rewards;
}

std::vector<Reward> ChapterChestBonusRewardPolicy::GetGuaranteedRewards(const ChapterChestBonusConfig& config,
                                                                        ChestType chestType, int chapterIndex) {
    return RollRewards(config, chestType, chapterIndex, [](float chance) { return chance >= Reward::kCertain; });
}

std::vector<Reward> ChapterChestBonusRewardPolicy::RollRewards(const ChapterChestBonusConfig& config,
                                                               ChestType chestType, int chapterIndex,
                                                               const Roll& rollSucceeds) {
    // Checked up front, so an empty function fails on every call and not only when there is a
    // bonus to roll.
    if (!rollSucceeds) throw std::invalid_argument("rollSucceeds");
    std::vector<Reward> won;
    for (const Reward& reward : GetPotentialRewards(config, chestType, chapterIndex)) {
        if (rollSucceeds(reward.chance)) won.push_back(reward);
    }
    return won;
}

bool ChapterChestBonusRewardPolicy::RollSucceeds(float chancePercent) {
    // A certain reward returns before the random draw. Below that, a chance of a quarter of
    // `kCertain` succeeds when the draw is under 0.25.
    if (chancePercent >= Reward::kCertain) return true;
    return chancePercent > 0 && Random::Value() < chancePercent / Reward::kCertain;
}

} // namespace economy
