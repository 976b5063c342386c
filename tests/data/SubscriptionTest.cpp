#include "support/PlayerFixture.h"

#include "app/time/TimeManager.h"
#include "data/design/shop/ShopResources.h"
#include "data/store/SubscriptionDates.h"
#include "data/store/SubscriptionManager.h"
#include "economy/grants/PurchaseLedger.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/services/ServiceCollection.h"
#include "menu/shop/subscriptions/SubscriptionLedger.h"
#include "monetization/purchases/IAPManager.h"
#include "sandbox/store/Till.h"
#include "support/FullDisk.h"
#include "support/RefusedWrites.h"

namespace data {
namespace {

using app::TimeManager;
using Subscriptions = SubscriptionManager;

class SubscriptionTest : public support::PlayerFixture {
protected:
    SubscriptionTest() {
        silver.sku = "sub_silver";
        silver.isActive = true;
        silver.refund = 60;
        silver.privilege = 10;
        silver.includeNoAd = true;
        silver.startReward = {{RewardType::Gem, 300}};
        silver.dailyReward = {{RewardType::Gem, 20}};
        gold.sku = "sub_gold";
        gold.refund = 70;
        gold.privilege = 20;
        gold.include4X = true;
        App().shopResources->subscriptionData = {silver, gold};
    }

    static void EndIn(const std::string& sku, TimeSpan span) {
        SubscriptionDates::Write(CurrentAccount().endSubscriptionsDate, sku, TimeManager::UtcNow() + span);
    }

    static void Buy(const SubscriptionData& subscription, const std::string& orderId) {
        economy::PurchaseLedger::Record(orderId, subscription.sku);
        economy::PurchaseLedger::DeliverOwed();
        EXPECT_TRUE(Hub().TrySaveNow());
    }

    std::shared_ptr<IIapService> StartStore() {
        ServiceCollection services("Initialization");
        services.AddSingleton<AppServiceLocator>();
        services.AddSingleton<IIapService, monetization::IAPManager>();
        Await(services.Build());
        const auto store = AppServiceLocator::Get<IIapService>();
        store->StartDelivery();
        EXPECT_TRUE(WaitUntil([store] { return store->IsFetched(); }));
        return store;
    }

    SubscriptionData silver;
    SubscriptionData gold;
};

TEST_F(SubscriptionTest, PrivilegesStackAndLapseAtTheirEnd) {
    EndIn(silver.sku, TimeSpan::FromDays(1));
    EndIn(gold.sku, TimeSpan{1});
    EXPECT_EQ(Subscriptions::StackedPrivilege(), 30);
    EXPECT_EQ(Subscriptions::StackedRefundRate(), 1.0f);
    EXPECT_TRUE(Subscriptions::Have4X());

    EndIn(gold.sku, {});
    EXPECT_EQ(Subscriptions::StackedPrivilege(), 10);
    EXPECT_EQ(Subscriptions::StackedRefundRate(), 0.6f);
    EXPECT_FALSE(Subscriptions::Have4X());
    EXPECT_TRUE(Subscriptions::HaveNoAd());

    CurrentAccount().endSubscriptionsDate[silver.sku] = "not a date";
    EXPECT_FALSE(Subscriptions::HaveAnySubscribe());
    EXPECT_FALSE(Subscriptions::HaveAnyDailyReward());
}

TEST_F(SubscriptionTest, ARetiredProductLeavesTheBaseRefund) {
    EndIn("sub_bronze", TimeSpan::FromDays(3));
    EXPECT_TRUE(Subscriptions::HaveAnySubscribe());
    EXPECT_EQ(Subscriptions::StackedRefundRate(), 0.5f);
}

TEST_F(SubscriptionTest, RewardsAreSavedWithThePurchaseAndEachClaimEvenWhilePaused) {
    const int64_t gemsBefore = Balance(CurrencyType::Gem);
    Time::SetScale(0);
    EXPECT_FALSE(menu::SubscriptionLedger::ClaimDaily(silver));
    Buy(silver, "first");
    EXPECT_TRUE(menu::SubscriptionLedger::ClaimDaily(silver));
    EXPECT_FALSE(menu::SubscriptionLedger::ClaimDaily(silver));

    RestartAndLoad(TimeSpan::FromHours(23));
    EXPECT_EQ(Balance(CurrencyType::Gem), gemsBefore + 320);
    EXPECT_EQ(CurrentAccount().iapGem, 0);
    EXPECT_FALSE(menu::SubscriptionLedger::ClaimDaily(silver));

    RestartAndLoad(TimeSpan::FromHours(1.01));
    TrustedClock::SetSynchronising(true);
    EXPECT_FALSE(menu::SubscriptionLedger::ClaimDaily(silver)) << "the date may have been set ahead";
    TrustedClock::SetSynchronising(false);
    EXPECT_TRUE(menu::SubscriptionLedger::ClaimDaily(silver));
    EXPECT_EQ(CurrentAccount().subscriptionClaimCount[silver.sku], 2);

    Buy(silver, "second");
    EXPECT_EQ(Subscriptions::GetRemainSubscription(silver), Subscriptions::SubscriptionDuration);
    EXPECT_EQ(CurrentAccount().subscriptionClaimCount[silver.sku], 0);
    EXPECT_FALSE(Subscriptions::HaveAnyDailyReward(silver));
}

TEST_F(SubscriptionTest, AClaimIsShownAndKeptWhenTheAccountCannotBeWritten) {
    Buy(silver, "first");
    const int64_t gemsBefore = Balance(CurrencyType::Gem);
    {
        const support::RefusedWrites refused(*Device().files, DataHub::kAccountFileName);
        EXPECT_TRUE(menu::SubscriptionLedger::ClaimDaily(silver));
    }
    ExpectError("UserAccount.json");
    RestartAndLoad();
    EXPECT_EQ(Balance(CurrencyType::Gem), gemsBefore + 20);
}

TEST_F(SubscriptionTest, OnlyARealDateFromTheStoreReplacesTheStoredOne) {
    const auto store = StartStore();
    EndIn(silver.sku, TimeSpan::FromDays(2));
    Subscriptions::FetchSubscriptionEndDate();
    EXPECT_NEAR(Subscriptions::GetRemainSubscription(silver).TotalDays(), 2, 0.01);

    store->Purchase(silver.sku, {}, {});
    sandbox::Find<sandbox::Till>(Device()).Decide(sandbox::Till::Outcome::Confirmed);
    Step(2);
    EXPECT_NEAR(Subscriptions::GetRemainSubscription(silver).TotalDays(), 30, 0.01);

    CurrentAccount().endSubscriptionsDate.clear();
    CurrentAccount().iapGem = 1;
    {
        const support::FullDisk full;
        Subscriptions::FetchSubscriptionEndDate();
    }
    ExpectError("UserAccount.json");
    EXPECT_TRUE(Subscriptions::HaveNoAd());
}

TEST_F(SubscriptionTest, ARenewalCountsFromTheNextStart) {
    StartStore()->Purchase(silver.sku, {}, {});
    sandbox::Find<sandbox::Till>(Device()).Decide(sandbox::Till::Outcome::Confirmed);
    Step(2);
    EndIn(silver.sku, TimeSpan::FromDays(-1));
    EXPECT_TRUE(Hub().TrySaveNow());

    RestartAndLoad();
    int changes = 0;
    Object listener;
    Subscriptions::OnSubscriptionChanged.Subscribe(&listener, [&changes] { ++changes; });
    const auto store = StartStore();
    EXPECT_TRUE(WaitUntil([this] { return Subscriptions::HaveSubscribe(silver.sku); }, 1));
    Wait(1);
    EXPECT_EQ(changes, 1) << "an open menu has to hear of it";
}

} // namespace
} // namespace data
