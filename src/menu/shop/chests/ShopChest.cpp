#include "menu/shop/chests/ShopChest.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/quests/QuestDataCollector.h"
#include "data/quests/QuestDataKeyConstants.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "economy/rewards/RewardSystem.h"
#include "foundation/math/Saturating.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopFlow.h"
#include "online/notifications/LocalNotificationManager.h"

namespace menu {

std::optional<Reward> PickByChance(const std::vector<Reward>& rewards, double roll) {
    double sum = 0;
    for (const Reward& reward : rewards) {
        sum += reward.chance;
        if (sum > roll) return reward;
    }
    return std::nullopt;
}

int64_t ShopChest::Keys() const {
    return Hub().GetCurrencyBalance(KeyCurrency());
}

float ShopChest::GemCost() const {
    return ShopCatalogue::PriceAt(item, 0).cost;
}

bool ShopChest::CanPay() const {
    return Keys() > 0 || GemCost() <= double(Hub().GetCurrencyBalance(CurrencyType::Gem));
}

std::optional<DateTime>& ShopChest::CooldownEnd() const {
    return IsStandard() ? CurrentProfile().StandardChestCooldownEnd : CurrentProfile().OpalChestCooldownEnd;
}

TimeSpan ShopChest::AdCooldownLeft() const {
    return CooldownEnd() ? *CooldownEnd() - app::TimeManager::UtcNow() : TimeSpan{};
}

bool ShopChest::RecordAdReadiness() const {
    UserProfile& profile = CurrentProfile();
    bool& flag = IsStandard() ? profile.isAdForStandardChestInShopActive : profile.isAdForOpalChestInShopActive;
    const bool isReady = IsAdReady();
    if (std::exchange(flag, isReady) == isReady) return false;
    Hub().SaveProfile();
    return true;
}

bool ShopChest::HoldsAnything() const {
    return std::ranges::any_of(item.Rewards, [](const Reward& reward) { return reward.chance > 0; });
}

std::optional<RewardItems> ShopChest::Buy() const {
    const std::optional<Reward> reward = CanPay() ? DetermineReward() : std::nullopt;
    if (!reward) return std::nullopt;
    if (Keys() > 0) {
        Hub().DecreaseCurrency(1, KeyCurrency(), SinkSourceReason::OpenChest);
        return HandleGettingReward(*reward, IsStandard() ? ChestOpenType::SilverKey : ChestOpenType::GoldenKey);
    }
    Hub().DecreaseCurrency(TruncateToInt(GemCost()), CurrencyType::Gem, SinkSourceReason::OpenGachaChest);
    return HandleGettingReward(*reward, ChestOpenType::Gem);
}

std::optional<RewardItems> ShopChest::OpenForAd() const {
    const std::optional<Reward> reward = IsAdReady() ? DetermineReward() : std::nullopt;
    if (!reward) return std::nullopt;
    StartCooldown();
    QuestDataCollector::Report(QuestDataType::Chest, QuestDataKeyConstants::DailyAdChest, 1, false);
    return HandleGettingReward(*reward, ChestOpenType::Ad);
}

TimeSpan ShopChest::AdCooldown() const {
    const Price* hours = FindBy(item.prices, &Price::priceType, PriceType::Ad);
    return TimeSpan::FromHours(hours ? hours->cost : 0);
}

void ShopChest::StartCooldown() const {
    const DateTime end = app::TimeManager::UtcNow() + AdCooldown();
    CooldownEnd() = end;
    RecordAdReadiness();

    const auto notifications = online::LocalNotificationManager::Instance();
    if (IsStandard() || !notifications) return;
    if (const auto definition = notifications->FindDefinition(data::TriggerType::FreeOpalChest))
        notifications->CancelNotification(definition->id);
    notifications->NotifyFreeOpalChestAvailable(end);
}

std::optional<Reward> ShopChest::DetermineReward() const {
    double total = 0;
    for (const Reward& entry : item.Rewards)
        total += entry.chance;
    const std::optional<Reward> reward = PickByChance(item.Rewards, Random::Shared().NextDouble() * total);
    if (!reward) BetterDebug::LogWarning("[ChestSectionItemView] Could not determine a chest reward.");
    return reward;
}

RewardItems ShopChest::HandleGettingReward(const Reward& reward, ChestOpenType openType) const {
    RewardItems items;
    ShopFlow::Attempt("[ChestSectionItemView] Failed to grant chest reward",
                      [&] { items = economy::RewardSystem::HandleReward(reward, false, SinkSourceReason::ShopChest); });
    Hub().SaveProfile();
    LogChestOpened(item.sku, "-1", "-1", std::to_string(CurrentProgression().lastUnlockedChapter), openType);
    return items;
}

} // namespace menu
