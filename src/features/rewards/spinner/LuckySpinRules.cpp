#include "features/rewards/spinner/LuckySpinRules.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "economy/rewards/CardFamilies.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/core/Random.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"

namespace features {
namespace {

using economy::RewardSystem;

constexpr int kCoinsPerChapter = 120;
constexpr int kGemPrize = 100;
constexpr int kReviveCoinPrize = 2;
constexpr int kDevelopmentWindowMinutes = 5;

/// `None` is among them, and leaves the choice to the reward system.
template <class Kind>
Kind AnyKind() {
    const std::vector<Kind> kinds = EnumValues<Kind>();
    return kinds[Random::Range(0, static_cast<int>(kinds.size()))];
}

int TimesTaken(const std::string& sku) {
    const std::map<std::string, int>& counts = CurrentProfile().luckySpinSkuDailyBuy;
    const auto found = counts.find(sku);
    return found == counts.end() ? 0 : found->second;
}

} // namespace

int LuckySpinRules::AmountOf(RewardType kind) {
    const int chapter = std::max(0, CurrentProgression().lastUnlockedChapter);
    switch (kind) {
    case RewardType::Coin:
        return chapter * kCoinsPerChapter;
    case RewardType::Blueprint:
    case RewardType::Greenprint:
        return chapter;
    case RewardType::Gem:
        return kGemPrize;
    case RewardType::GoldenKey:
    case RewardType::SilverKey:
    case RewardType::RareSkill:
    case RewardType::RareTower:
        return 1;
    case RewardType::ReviveCoin:
        return kReviveCoinPrize;
    default:
        return 0;
    }
}

RewardType LuckySpinRules::GetLuckySpinItemType(const std::vector<LuckySpinItemData>& items, float roll) {
    if (items.empty()) {
        Log::Warning("Reward list is empty!");
        return RewardType::None;
    }
    float total = 0;
    for (const LuckySpinItemData& item : items)
        total += item.chance;
    float rest = total * roll;
    for (const LuckySpinItemData& item : items) {
        if (rest < item.chance) return item.rewardType;
        rest -= item.chance;
    }
    return items.front().rewardType;
}

RewardItems LuckySpinRules::GrantPrize(RewardType kind) {
    const int amount = AmountOf(kind);
    if (amount == 0) return {};
    switch (kind) {
    case RewardType::Blueprint:
        return RewardSystem::AddBlueprints(amount, 1, AnyKind<TurretType>(), true);
    case RewardType::Greenprint:
        return RewardSystem::AddGreenprints(amount, RewardSystem::kDefaultTypeLimit, AbilityType::None, true);
    case RewardType::RareSkill:
        return RewardSystem::UnlockAbilities(amount, RarityType::Rare, AnyKind<AbilityType>());
    case RewardType::RareTower:
        return RewardSystem::UnlockTurrets(amount, RarityType::Rare, AnyKind<TurretType>());
    default:
        return RewardSystem::HandleReward({.rewardType = kind, .Amount = amount, .chance = Reward::kCertain}, false,
                                          SinkSourceReason::LuckySpinner);
    }
}

int LuckySpinRules::ChancesLeft(const LuckySpinShopData& pack) {
    return std::max(0, pack.chances - TimesTaken(pack.sku));
}

RewardItems LuckySpinRules::GrantPack(const LuckySpinShopData& pack) {
    CountUp(CurrentProfile().luckySpinSkuDailyBuy[pack.sku]);
    RewardItems granted;
    Hub().ChangeTogether([&] {
        for (const Reward& reward : pack.rewards) {
            RewardSystem::HandleReward(reward, true, SinkSourceReason::LuckySpinner);
            granted.push_back(economy::LookItem(reward.rewardType, reward.Amount));
        }
    });
    Hub().TrySaveNow();
    return granted;
}

TimeSpan LuckySpinRules::GetAdCooldownRemain() {
    const TimeSpan window =
        BetterDebug::CanLog() ? TimeSpan::FromMinutes(kDevelopmentWindowMinutes) : TimeSpan::FromDays(1);
    return std::max(CurrentProfile().LastSpinTicketResetTime + window - app::TimeManager::UtcNow(), TimeSpan{});
}

bool LuckySpinRules::FetchDailyAdDateTime() {
    const std::string& dailyAdSku = LuckySpinConfig::Shipped().luckySpinShopData.at(0).sku;
    if (GetAdCooldownRemain() <= TimeSpan::FromSeconds(1)) {
        CurrentProfile().luckySpinSkuDailyBuy[dailyAdSku] = 0;
        CurrentProfile().LastSpinTicketResetTime = app::TimeManager::UtcNow();
        Hub().SaveProfile();
    }
    return TimesTaken(dailyAdSku) == 0;
}

} // namespace features
