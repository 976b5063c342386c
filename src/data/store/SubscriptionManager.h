#pragma once

#include "data/enums/ShopTypes.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {

struct SubscriptionData;

/// Answers the whole game's questions about subscription privileges, which stack, and keeps the end dates in step with
/// the store. It holds nothing: every answer is read afresh from the account, so privileges lapse by themselves.
class SubscriptionManager : public SceneSingleton<SubscriptionManager> {
public:
    static constexpr TimeSpan SubscriptionDuration{30 * TimeSpan::kTicksPerDay};
    static constexpr TimeSpan DailyClaimIntervalDuration{TimeSpan::kTicksPerDay};

    static constexpr int ChapterNeedForSubscription = 1;

    /// Raised after a purchase has been completed.
    static inline Event<> OnSubscriptionChanged;

    /// Whether the player has come far enough, and is online, to be offered one.
    static bool IsOffered();
    /// Negative once the end has passed; zero without an end date.
    static TimeSpan GetRemainSubscription(const SubscriptionData& subscription);
    static bool IsClaimedSubscription(const SubscriptionData& subscription);
    static bool HaveSubscribe(const std::string& sku);
    /// Also true for a running product that is no longer configured.
    static bool HaveAnySubscribe();
    static std::vector<SubscriptionData> ClaimedSubscriptions();
    static std::vector<SubscriptionType> ClaimedSubscriptionsType();

    static int StackedOfflineEarningIncreaseRate();
    static int StackedQuickEarningAdditionalHours();
    /// In percent.
    static int StackedPrivilege();
    /// From 0 to 1.
    static float StackedRefundRate();
    static bool HaveNoAd();
    static bool Have4X();

    /// Does not ask whether the subscription is active.
    static bool HaveAnyDailyReward(const SubscriptionData& subscription);
    static bool HaveAnyDailyReward();

    static void FetchSubscriptionEndDate();
    static void Initialize() { FetchSubscriptionEndDate(); }
};

} // namespace data
