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
namespace {

using economy::RewardSystem;

std::vector<Grant> GrantAll(const std::vector<Reward>& rewards, Vec3 position) {
    std::vector<Grant> grants;
    for (const Reward& reward : rewards) {
        grants.push_back({reward, RewardSystem::HandleReward(reward, false, SinkSourceReason::ShopSubscription,
                                                             RewardSystem::kDefaultTypeLimit, position)});
    }
    return grants;
}

} // namespace

std::vector<Grant> CompletePurchase(const SubscriptionData& subscription, Vec3 rewardPosition) {
    const DateTime end = app::TimeManager::UtcNow() + SubscriptionManager::SubscriptionDuration;
    SubscriptionDates::Write(CurrentAccount().endSubscriptionsDate, subscription.sku, end);
    CurrentAccount().subscriptionClaimCount[subscription.sku] = 0;

    auto grants = GrantAll(subscription.startReward, rewardPosition);
    Hub().SaveAccount(true);
    Hub().SaveProfile();
    SubscriptionManager::OnSubscriptionChanged();
    return grants;
}

std::optional<std::vector<Grant>> ClaimDaily(const SubscriptionData& subscription, Vec3 rewardPosition) {
    if (!SubscriptionManager::IsClaimedSubscription(subscription)) return std::nullopt;
    if (!SubscriptionManager::HaveAnyDailyReward(subscription)) return std::nullopt;
    SubscriptionDates::Write(CurrentAccount().lastClaimDailySubscriptionsDate, subscription.sku,
                             app::TimeManager::UtcNow());
    CountUp(CurrentAccount().subscriptionClaimCount[subscription.sku]);

    auto grants = GrantAll(subscription.dailyReward, rewardPosition);
    Hub().SaveAccount();
    Hub().SaveProfile();
    app::PlaySfx(EClipType::Claim);
    return grants;
}

} // namespace menu::SubscriptionLedger
