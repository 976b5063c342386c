/*
 * Converts a reward result into the ordered list of items to display, without granting anything.
 * Currencies come first, then prints, cards and chapter bonuses, and that order is the order of
 * the returned list. The helpers append to one shared list, which is logged just before it is
 * handed over.
 */
#include "economy/chests/ChestRewardHelper.h"

#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "foundation/logging/OrvCrashDebug.h"

namespace economy {
namespace {

void ShowAmount(RewardItems& items, RewardType kind, int amount) {
    // Currencies that the result does not contain get no item.
    if (amount <= 0) return;
    items.push_back(LookItem(kind, amount));
    items.back().color = Color::White();
}

template <class Family>
void ShowPrints(RewardItems& items, const std::vector<typename Family::Print>& prints) {
    // `RollPrints` records each print as a separate entry, so they are combined in a list of their
    // own first. Items that are already in `items` take no part in that.
    RewardItems merged;
    for (const auto& print : prints)
        MergeItem(merged, Family::PrintItem(print.CardType(), print.count));
    items.insert(items.end(), merged.begin(), merged.end());
}

template <class Family>
void ShowCard(RewardItems& items, typename Family::Type type) {
    // Common matches the rarity at which `RollCard` records its cards. The kind is set afterwards,
    // so it replaces whatever `CardItem` chose.
    items.push_back(Family::CardItem(type, RarityType::Common));
    items.back().rewardType = Family::kCardKind;
}

void LogItems(const RewardItems& items) {
    for (size_t index = 0; index < items.size(); ++index) {
        const RewardItemDTO& item = items[index];
        OrvCrashDebug::Log(
            fmt::format("GetChestRewardData ITEM index={}, rewardType={}, amount={}, text={}, icon={}, background={}",
                        index, item.rewardType, item.amount, item.text, OrvCrashDebug::DescribeSprite(item.icon),
                        OrvCrashDebug::DescribeSprite(item.background)));
    }
    OrvCrashDebug::Log(fmt::format("GetChestRewardData END rewardCount={}", items.size()));
}

} // namespace

ChestRewardDTO ChestRewardHelper::GetChestRewardData(const DataRewardResult& result) {
    OrvCrashDebug::Log(fmt::format(
        "GetChestRewardData START coin={}, gems={}, blueprints={}, greenprints={}, turrets={}, abilities={}",
        result.coinReward, result.GemReward, result.blueprintItems.size(), result.greenBlueprintItems.size(),
        result.turretRewards.size(), result.abilityTypes.size()));
    RewardItems items;
    ShowAmount(items, RewardType::Coin, result.coinReward);
    ShowAmount(items, RewardType::Gem, result.GemReward);
    ShowAmount(items, RewardType::SilverKey, result.SilverKeyReward);
    ShowAmount(items, RewardType::GoldenKey, result.GoldenKeyReward);
    ShowAmount(items, RewardType::ReviveCoin, result.RevievCointReward);
    // Shows hours that are still hours. Results of `RecievePredefinedRewards` carry them as coins
    // already.
    ShowAmount(items, RewardType::CoinHours, result.CoinHourReward);
    ShowPrints<TurretRewards>(items, result.blueprintItems);
    ShowPrints<AbilityRewards>(items, result.greenBlueprintItems);
    for (const TurretCardReward& card : result.turretRewards)
        ShowCard<TurretRewards>(items, card.turretType);
    for (const AbilityCardReward& card : result.abilityTypes)
        ShowCard<AbilityRewards>(items, card.abilityType);
    for (const Reward& bonus : result.chapterChestBonusRewards) {
        // A bonus may expand into several items, or none, so its preview is appended item by item.
        for (const RewardItemDTO& item : RewardSystem::CreateRewardPreview(bonus))
            items.push_back(item);
    }
    // Must come before the return, which moves the items out of the list.
    LogItems(items);
    return {.rewards = std::move(items)};
}

} // namespace economy
