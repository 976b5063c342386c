/*
 * Works out from the account's end dates and the configured subscriptions which privileges hold
 * right now. Most answers rest on two helpers: `RemainingOf` sets a product's end date against the
 * trusted clock, and `SumOverActive` adds up one value over the definitions that are still
 * running. `FetchSubscriptionEndDate` goes the other way: it writes the store's dates to the
 * account, saves it and raises `OnSubscriptionChanged` if the active types are no longer the same.
 */
#include "data/store/SubscriptionManager.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/shop/ShopResources.h"
#include "data/rewards/Reward.h"
#include "data/store/IIapService.h"
#include "data/store/SubscriptionDates.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/time/TrustedClock.h"

namespace data {

REGISTER_COMPONENT(SubscriptionManager)

namespace {

constexpr float kBaseRefundRate = 0.5f;
/// An earlier end date means that the store knows of no subscription.
constexpr int kEarliestStoreYear = 2020;

// Without a hub or an account, the blank one makes every lookup find nothing. It is static because
// a reference to it is returned.
const UserAccount& AccountOrBlank() {
    static const UserAccount blank;
    const DataHub* hub = FindHub();
    return hub && hub->userAccount ? *hub->userAccount : blank;
}

std::span<const SubscriptionData> Definitions() {
    const Ref<AppData> appData = AppData::Instance();
    // With no definitions, the sums are 0 and no configured subscription counts as active.
    if (!appData) return {};
    return appData->shopResources->subscriptionData;
}

TimeSpan RemainingOf(const std::string& sku) {
    const auto end = SubscriptionDates::Read(AccountOrBlank().endSubscriptionsDate, sku);
    // A missing date gives zero, which `HaveSubscribe` does not take for a running subscription,
    // as it asks for more than zero.
    return end ? *end - TrustedClock::UtcNow() : TimeSpan{};
}

// `field` can be a member pointer or a function. A bool result adds 0 or 1, so the sum then counts
// the active subscriptions for which it is true.
template <class Field>
int SumOverActive(Field field) {
    int sum = 0;
    for (const SubscriptionData& subscription : Definitions()) {
        if (SubscriptionManager::IsClaimedSubscription(subscription)) sum += std::invoke(field, subscription);
    }
    return sum;
}

} // namespace

bool SubscriptionManager::IsOffered() {
    return TrustedClock::IsOnline().Value() && CurrentProgression().lastUnlockedChapter >= ChapterNeedForSubscription;
}

TimeSpan SubscriptionManager::GetRemainSubscription(const SubscriptionData& subscription) {
    return RemainingOf(subscription.sku);
}

bool SubscriptionManager::IsClaimedSubscription(const SubscriptionData& subscription) {
    return HaveSubscribe(subscription.sku);
}

bool SubscriptionManager::HaveSubscribe(const std::string& sku) {
    return RemainingOf(sku) > TimeSpan{};
}

bool SubscriptionManager::HaveAnySubscribe() {
    return std::ranges::any_of(AccountOrBlank().endSubscriptionsDate,
                               [](const auto& entry) { return HaveSubscribe(entry.first); });
}

std::vector<SubscriptionData> SubscriptionManager::ClaimedSubscriptions() {
    std::vector<SubscriptionData> active;
    std::ranges::copy_if(Definitions(), std::back_inserter(active), IsClaimedSubscription);
    return active;
}

std::vector<SubscriptionType> SubscriptionManager::ClaimedSubscriptionsType() {
    std::vector<SubscriptionType> types;
    for (const SubscriptionData& subscription : ClaimedSubscriptions())
        types.push_back(subscription.subscriptionType);
    return types;
}

int SubscriptionManager::StackedOfflineEarningIncreaseRate() {
    return SumOverActive(&SubscriptionData::offlineEarningIncreaseRate);
}

int SubscriptionManager::StackedQuickEarningAdditionalHours() {
    return SumOverActive(&SubscriptionData::quickEarningAdditionalHours);
}

int SubscriptionManager::StackedPrivilege() {
    return SumOverActive(&SubscriptionData::privilege);
}

int Reward::GetPrivilegeAmount() const {
    // The extra amount alone: privileges of 20 and 10 percent make a share of 0.3, which gives 15
    // on an `Amount` of 50.
    const float share = static_cast<float>(SubscriptionManager::StackedPrivilege()) / 100.0f;
    return RoundToInt(share * static_cast<float>(Amount));
}

float SubscriptionManager::StackedRefundRate() {
    // The base rate holds only while no configured subscription is active. Otherwise the sum takes
    // its place and is not added to it: refunds of 60 and 70 make 130, which is clamped to 100 and
    // gives 1.0.
    if (std::ranges::none_of(Definitions(), IsClaimedSubscription)) return kBaseRefundRate;
    return float(std::clamp(SumOverActive(&SubscriptionData::refund), 0, 100)) / 100.0f;
}

bool SubscriptionManager::HaveNoAd() {
    return SumOverActive(&SubscriptionData::includeNoAd) > 0;
}

bool SubscriptionManager::Have4X() {
    return SumOverActive(&SubscriptionData::include4X) > 0;
}

bool SubscriptionManager::HaveAnyDailyReward(const SubscriptionData& subscription) {
    const auto lastClaim = SubscriptionDates::Read(AccountOrBlank().lastClaimDailySubscriptionsDate, subscription.sku);
    // A subscription that was never claimed has a reward waiting. After a claim a full day must
    // pass: claimed at 10:00, it is ready again just after 10:00 the next day, not at midnight.
    return !lastClaim || TrustedClock::UtcNow() > *lastClaim + DailyClaimIntervalDuration;
}

bool SubscriptionManager::HaveAnyDailyReward() {
    // Here lapsed subscriptions do not count, because `SumOverActive` passes over them. The lambda
    // is needed to choose the overload.
    return SumOverActive([](const SubscriptionData& subscription) { return HaveAnyDailyReward(subscription); }) > 0;
}

void SubscriptionManager::FetchSubscriptionEndDate() {
    const auto store = AppServiceLocator::Get<IIapService>();
    if (!store) return;
    // Taken before any date is changed, for the comparison at the end.
    const std::vector<SubscriptionType> before = ClaimedSubscriptionsType();
    for (const SubscriptionData& subscription : Definitions()) {
        if (!subscription.isActive) continue;
        const DateTime end = store->GetSubscriptionEndDate(subscription.sku);
        // Skipping such an answer leaves the stored end date as it is, rather than overwriting it
        // with one long past.
        if (end.Year() < kEarliestStoreYear) continue;
        SubscriptionDates::Write(CurrentAccount().endSubscriptionsDate, subscription.sku, end);
        // Clears the mark on the purchases of this product, whose end date is now known; those of
        // other products keep theirs.
        for (PurchaseRecord& purchase : CurrentAccount().purchases)
            purchase.isUndated &= purchase.sku != subscription.sku;
        RunGuarded({}, [] { Hub().SaveAccount(true); }); // A full disk must not take the subscription away.
    }
    // Types are compared, not dates, so a renewal that merely extends a running subscription
    // raises nothing.
    if (ClaimedSubscriptionsType() != before) OnSubscriptionChanged();
}

} // namespace data
