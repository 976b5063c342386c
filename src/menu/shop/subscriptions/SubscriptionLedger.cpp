#include "menu/shop/subscriptions/SubscriptionLedger.h"

#include "app/sound/SoundManager.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/design/shop/ShopResources.h"
#include "data/store/SubscriptionDates.h"
#include "data/store/SubscriptionManager.h"
#include "economy/rewards/RewardSystem.h"
#include "foundation/math/Saturating.h"

namespace menu::SubscriptionLedger {
std::optional<RewardItems> ClaimDaily(const SubscriptionData& subscription, Vec3 rewardPosition) {
    if (!SubscriptionManager::IsClaimedSubscription(subscription)) return std::nullopt;
    if (!SubscriptionManager::HaveAnyDailyReward(subscription)) return std::nullopt;
    int& claims = CurrentAccount().subscriptionClaimCount[subscription.sku]; // since it was bought
    // The device's date may have been set ahead. The first gift needs none, and whoever has just paid waits for it.
    if (claims > 0 && app::TimeManager::IsSynchronising()) return std::nullopt;
    SubscriptionDates::Write(CurrentAccount().lastClaimDailySubscriptionsDate, subscription.sku,
                             app::TimeManager::UtcNow());
    CountUp(claims);

    RewardItems items;
    for (const Reward& reward : subscription.dailyReward) {
        std::ranges::move(economy::RewardSystem::HandleReward(reward, false, SinkSourceReason::ShopSubscription,
                                                              economy::RewardSystem::kDefaultTypeLimit, rewardPosition),
                          std::back_inserter(items));
    }
    Hub().TrySaveNow();
    app::PlaySfx(EClipType::Claim);
    return items;
}

} // namespace menu::SubscriptionLedger
