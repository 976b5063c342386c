#include "support/MonetizationFixture.h"

#include "app/NavigationManager.h"
#include "data/save/KeptSaves.h"
#include "data/save/ProfileCompletion.h"
#include "data/store/SubscriptionManager.h"
#include "foundation/time/TrustedClock.h"
#include "monetization/purchases/IosIAPManager.h"
#include "monetization/purchases/selection/PurchasingModuleSelection.h"
#include "monetization/stores/base/IABConfig.h"
#include "sandbox/store/SandboxServicesCore.h"
#include "sandbox/store/SandboxWebShop.h"
#include "support/FullDisk.h"
#include "support/RefusedWrites.h"
#include "support/StoreChoice.h"

namespace monetization {
namespace {

using Outcome = sandbox::Till::Outcome;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr const char* kGems = "gem_pack_1";
constexpr int kGemsPerPack = 80;

class PurchaseTest : public MonetizationFixture {
protected:
    PurchaseTest() { Hub().SaveProfileEditor(); }

    template <class Manager = IAPManager>
    void StartStore() {
        store = std::make_shared<Manager>();
        store->Initialization();
        store->StartDelivery();
        ASSERT_TRUE(WaitUntil([this] { return store->IsFetched(); }));
        Step(3);
    }

    void Buy(const std::string& sku) {
        const auto show = [this](const PurchasedGoods& goods) { shown.push_back(goods.sku); };
        store->Purchase(sku, show, [this] { ++failures; });
    }

    std::vector<std::string> TakeUnshown() {
        std::vector<std::string> skus;
        for (const PurchasedGoods& goods : store->TakeUnshownGoods())
            skus.push_back(goods.sku);
        return skus;
    }

    int64_t PacksOfGems() { return (Balance(CurrencyType::Gem) - gemsAtFirst) / kGemsPerPack; }

    void Answer(Outcome outcome) {
        ASSERT_TRUE(Till().IsSheetOpen());
        Till().Decide(outcome);
        Step(4);
    }

    std::shared_ptr<IAPManager> store;
    std::vector<std::string> shown;
    int failures = 0;
    int64_t gemsAtFirst = Balance(CurrencyType::Gem);
};

class EveryStoreTest : public PurchaseTest, public testing::WithParamInterface<std::string> {
protected:
    EveryStoreTest() { Open(); }

    void Open() {
        support::SellThrough(GetParam());
        ASSERT_EQ(PurchasingModuleSelection::GetPurchasingModule(false).storeName, GetParam());
        StartStore();
    }

    void RestartGame() {
        store.reset();
        RestartAndLoad();
        Open();
    }
};

INSTANTIATE_TEST_SUITE_P(Stores, EveryStoreTest, testing::ValuesIn(support::kStoreNames),
                         [](const auto& info) { return info.param; });

TEST_P(EveryStoreTest, GrantsOnlyWhatIsConfirmedOnTheSheet) {
    for (const char* button : {"cancel", "fail", "confirm"}) {
        Buy(kGems);
        finger.TapWhenReady(std::string("StoreSheet/") + button);
        Step(4);
    }
    EXPECT_EQ(failures, 2);
    EXPECT_THAT(shown, ElementsAre(kGems));
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
    if (GetParam() == "Xsolla") ExpectError("[Xsolla] Purchase failed");

    RestartGame();
    EXPECT_EQ(PacksOfGems(), 1);
    EXPECT_THAT(TakeUnshown(), IsEmpty());
}

TEST_P(EveryStoreTest, AFullDiskEndsOnePurchaseAndNotTheNext) {
    Buy(kGems);
    {
        const support::FullDisk full;
        Answer(Outcome::Confirmed);
    }
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(PacksOfGems(), 0);

    Buy(kGems);
    Answer(Outcome::Confirmed);
    EXPECT_EQ(PacksOfGems(), 1);
    errors.clear(); // Some stores report the failure.
}

TEST_P(EveryStoreTest, ALateOrRepeatedAnswerGrantsOnce) {
    Buy(kGems);
    Till().stalled = true;
    Answer(Outcome::Confirmed);
    Wait(20);
    EXPECT_EQ(PacksOfGems(), 0);
    Till().RepeatLastAnswer();
    Till().stalled = false;
    Step(4);
    EXPECT_EQ(PacksOfGems(), 1);

    // Nor does the repeat pay for the next purchase.
    Buy(kGems);
    Till().RepeatLastAnswer();
    Step(4);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(PacksOfGems(), 1);
    Answer(Outcome::Confirmed);
    EXPECT_EQ(PacksOfGems(), 2);
    EXPECT_THAT(TakeUnshown(), ElementsAre(kGems));
}

TEST_P(EveryStoreTest, SilenceEndsThePurchaseAndALateSuccessIsStillGranted) {
    Buy(kGems);
    Till().stalled = true;
    Answer(Outcome::Confirmed);
    Wait(61);
    EXPECT_EQ(failures, 1);
    Till().stalled = false;
    Step(4);
    EXPECT_EQ(PacksOfGems(), 1);
    EXPECT_THAT(TakeUnshown(), ElementsAre(kGems));
}

TEST_P(EveryStoreTest, WhoeverConnectsLateCanBuyAndGetsWhatIsPaidFor) {
    Buy(kGems);
    Till().stalled = true;
    Answer(Outcome::Confirmed);
    store.reset();
    RestartAndLoad();

    support::SellThrough(GetParam());
    Till().failing = true;
    store = std::make_shared<IAPManager>();
    store->Initialization();
    store->StartDelivery();
    Wait(40);
    EXPECT_FALSE(store->IsFetched());
    errors.clear();

    Till().failing = false;
    TrustedClock::SetOnlineState(true);
    Wait(1);
    EXPECT_TRUE(store->IsFetched());
    if (GetParam() == "RuStore") Buy(kGems); // It tells of the payment only then.
    Step(4);
    EXPECT_EQ(PacksOfGems(), 1);
    Buy(kGems);
    Answer(Outcome::Confirmed);
    EXPECT_EQ(PacksOfGems(), 2);
}

TEST_P(EveryStoreTest, AnOrderThatCouldNotBeSavedStaysOwedAndIsNotGrantedAgain) {
    for (const char* file : {DataHub::kAccountFileName, DataHub::kProfileFileName}) {
        const int64_t packsBefore = PacksOfGems();
        {
            const support::RefusedWrites refused(*Device().files, file);
            Buy(kGems);
            Answer(Outcome::Confirmed);
            Buy(kGems);
            Step(4);
            EXPECT_EQ(PacksOfGems(), packsBefore + 1);
        }
        errors.clear();
        if (GetParam() != "RuStore") EXPECT_EQ(Till().Unfinished().size(), 1u);
        RestartGame();
        const bool isForgotten = GetParam() == "RuStore" && file == DataHub::kAccountFileName;
        EXPECT_EQ(PacksOfGems(), packsBefore + !isForgotten) << file;
        EXPECT_THAT(Till().Unfinished(), IsEmpty());
    }
}

/// Those that can be asked what the player has paid for.
class RememberingStoreTest : public EveryStoreTest {};
INSTANTIATE_TEST_SUITE_P(Stores, RememberingStoreTest, testing::Values("Sandbox", "Bazaar", "Myket", "Xsolla"),
                         [](const auto& info) { return info.param; });

TEST_P(RememberingStoreTest, APaymentThatOutlivesTheGameIsGrantedAtTheNextStart) {
    Buy(kGems);
    Till().stalled = true;
    Answer(Outcome::Confirmed);
    RestartGame();
    EXPECT_EQ(PacksOfGems(), 1);
    EXPECT_THAT(TakeUnshown(), ElementsAre(kGems));
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
}

TEST_P(RememberingStoreTest, ALostConsumeIsRepeatedWithoutASecondGrant) {
    Buy(kGems);
    Till().failing = true;
    Answer(Outcome::Confirmed);
    ASSERT_EQ(Till().Unfinished().size(), 1u);

    RestartGame();
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
    EXPECT_EQ(PacksOfGems(), 1);
}

TEST_P(RememberingStoreTest, AnOrderThatWasGrantedToAnotherPlayerIsConsumedAndNotGrantedAgain) {
    CurrentAccount().gameCenterId = "ann";
    Buy(kGems);
    Till().failing = true;
    Answer(Outcome::Confirmed);
    KeptSaves::Keep(CurrentAccount(), "ann");
    Hub().userAccount = std::make_shared<UserAccount>();
    CurrentAccount().gameCenterId = "ben";
    Hub().SaveAccount();

    RestartGame();
    EXPECT_EQ(PacksOfGems(), 0);
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
    Buy(kGems);
    Answer(Outcome::Confirmed);
    EXPECT_EQ(PacksOfGems(), 1);
}

TEST_F(PurchaseTest, AFailedQueryForOwnedPurchasesIsRepeatedUntilItIsAnswered) {
    int bought = 0;
    for (const char* name : {"Sandbox", "Bazaar", "Myket"}) {
        support::SellThrough(name);
        StartStore();
        Buy(kGems);
        Till().stalled = true;
        Till().Decide(Outcome::Confirmed);
        store.reset();
        RestartAndLoad();

        support::SellThrough(name);
        store = std::make_shared<IAPManager>();
        store->Initialization();
        store->StartDelivery();
        ASSERT_TRUE(WaitUntil([this] { return bool(store->StoreManager()); }));
        Till().failing = true;
        Wait(15);
        Till().failing = false;
        EXPECT_EQ(PacksOfGems(), bought) << name;
        Wait(6);
        EXPECT_EQ(PacksOfGems(), ++bought) << name;
        store.reset();
        RestartAndLoad();
    }
}

TEST_F(PurchaseTest, OnIosRestoringFindsWhatWasBoughtOnAnotherDevice) {
    StartStore<IosIAPManager>();
    Till().Checkout("sub_gold", sandbox::Currency::Dollar, [](auto, const auto&) {});
    Till().Decide(Outcome::Confirmed);
    Wait(11);
    EXPECT_EQ(store->GetSubscriptionEndDate("sub_gold"), DateTime::Min());
    store->RestoreTransactions();
    Step(4);
    EXPECT_NE(store->GetSubscriptionEndDate("sub_gold"), DateTime::Min());
}

/// Lets the player change how many he buys.
struct ShopOfThrees : sandbox::SandboxWebShop {
    using SandboxWebShop::SandboxWebShop;
    void PurchaseProduct(const std::string& sku, const std::string& payload, PurchaseHandler done) override {
        SandboxWebShop::PurchaseProduct(sku, payload, [done](auto purchase, const auto& error) {
            purchase->quantity = 3;
            done(purchase, error);
        });
    }
    void ConsumeProduct(const std::string& sku, int quantity, const std::string& transactionId,
                        std::function<void(const std::optional<Error>&)> done) override {
        consumed.push_back(quantity);
        SandboxWebShop::ConsumeProduct(sku, quantity, transactionId, done);
    }
    std::vector<int> consumed;
};

TEST_F(PurchaseTest, EveryPieceOfAWebShopOrderIsGrantedAndTheOrderConsumedOnce) {
    const auto shop = std::make_shared<ShopOfThrees>(std::shared_ptr<sandbox::Till>(&Till(), [](auto*) {}));
    Device().webShop = shop;
    support::SellThrough("Xsolla");
    StartStore();
    Buy(kGems);
    Answer(Outcome::Confirmed);
    EXPECT_EQ(PacksOfGems(), 3);
    EXPECT_THAT(shown, ElementsAre(kGems));
    EXPECT_THAT(TakeUnshown(), ElementsAre(kGems, kGems));
    EXPECT_THAT(shop->consumed, ElementsAre(3));

    Till().RepeatLastAnswer();
    Step(4);
    EXPECT_EQ(PacksOfGems(), 3);
}

TEST_F(PurchaseTest, FailsAtOnceWithoutAStoreOrWhileAnotherIsInFlight) {
    store = std::make_shared<IAPManager>();
    Buy(kGems);
    EXPECT_EQ(failures, 1);

    StartStore();
    Buy("no_such_product");
    EXPECT_EQ(failures, 2);
    Buy(kGems);
    EXPECT_TRUE(store->IsPending(kGems));
    Buy("gem_pack_2");
    EXPECT_EQ(failures, 3);
    Buy(kGems);
    EXPECT_EQ(failures, 3) << "a double tap is one purchase";
    Answer(Outcome::Confirmed);
    EXPECT_THAT(shown, ElementsAre(kGems));
    EXPECT_FALSE(store->IsPending(kGems));
}

TEST_F(PurchaseTest, AFailureThatIsReportedTwiceEndsOnePurchase) {
    StartStore();
    Buy(kGems);
    Answer(Outcome::Cancelled);
    Buy(kGems);
    Till().RepeatLastAnswer();
    Step(4);
    EXPECT_EQ(failures, 1);
    Answer(Outcome::Confirmed);
    EXPECT_THAT(shown, ElementsAre(kGems));
}

TEST_F(PurchaseTest, ASellerThatFailsHasNoPartInTheGrant) {
    StartStore();
    store->Purchase(kGems, [](const auto&) { throw std::runtime_error("the card is gone"); }, {});
    Answer(Outcome::Confirmed);
    ExpectError("the card is gone");
    EXPECT_EQ(PacksOfGems(), 1);
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
}

TEST_F(PurchaseTest, NothingIsGrantedBeforeTheSavesAreSettled) {
    StartStore();
    Buy(kGems);
    store = std::make_shared<IAPManager>();
    store->Initialization();
    Step(5);
    Answer(Outcome::Confirmed);
    EXPECT_EQ(PacksOfGems(), 0);
    store->StartDelivery();
    EXPECT_EQ(PacksOfGems(), 1);
}

TEST_F(PurchaseTest, AnotherProfileGetsAPassOfTheRunningSeasonButNoOlderOne) {
    TrustedClock::SetServerTime(DateTime::Utc(2026, 3, 10));
    StartStore();
    Buy("season_pass_epic");
    Answer(Outcome::Confirmed);
    const auto passesOfAnotherProfile = [&] {
        Hub().userProfile = std::make_shared<UserProfile>();
        CompleteProfile();
        store->StartDelivery();
        return CurrentProfile().paidPasses.size();
    };
    EXPECT_EQ(passesOfAnotherProfile(), 1u);

    // Without a server's word, nobody knows whether the month is over.
    Time::SetVirtualDate(DateTime::Utc(2026, 4, 10));
    EXPECT_EQ(passesOfAnotherProfile(), 0u);
    TrustedClock::SetServerTime(DateTime::Utc(2026, 3, 11));
    EXPECT_EQ(CurrentProfile().paidPasses.size(), 1u);
    TrustedClock::SetServerTime(DateTime::Utc(2026, 4, 10));
    EXPECT_EQ(passesOfAnotherProfile(), 0u);

    // The version that wrote this save did not note the season.
    CurrentAccount().purchases.at(0).season.clear();
    EXPECT_EQ(passesOfAnotherProfile(), 0u);
    CurrentProfile().seasonPassState = {.seasonKey = "2026-04", .epicPassOwned = true};
    CompleteProfile();
    EXPECT_EQ(passesOfAnotherProfile(), 1u);
}

TEST_F(PurchaseTest, WhatIsPaidForUnderAWrongDateRunsFromTheFirstRightOne) {
    const DateTime today = DateTime::Utc(2026, 3, 10);
    support::SellThrough("Myket"); // It never tells when a subscription ends.
    StartStore();
    Time::SetVirtualDate(today.AddDays(-40));
    for (const char* sku : {"season_pass_epic", "sub_gold"}) {
        Buy(sku);
        Answer(Outcome::Confirmed);
    }
    TrustedClock::SetServerTime(today);
    Step(3);
    RestartAndLoad();
    TrustedClock::SetServerTime(today.AddDays(29));
    EXPECT_TRUE(SubscriptionManager::HaveSubscribe("sub_gold"));
    EXPECT_EQ(CurrentAccount().purchases.at(0).season, "2026-03");
}

TEST_F(PurchaseTest, OnlyAPackWithoutGemsEndsTheAds) {
    StartStore();
    for (const auto& [sku, adFree] : {std::pair{kGems, false}, {"deck_slot_1", false}, {"starter_pack", true}}) {
        Buy(sku);
        Answer(Outcome::Confirmed);
        EXPECT_EQ(CurrentAccount().isAdFree, adFree) << sku;
    }
}

TEST_F(PurchaseTest, ReportsEachOutcome) {
    StartAnalytics();
    StartStore();
    Buy(kGems);
    Buy("gem_pack_2");
    Answer(Outcome::Failed);
    Buy(kGems);
    Answer(Outcome::Confirmed);

    std::vector<std::string> reasons;
    for (const Json& failure : Journal("event", "PurchaseFail"))
        reasons.push_back(failure["parameters"]["Reason"].AsString());
    EXPECT_THAT(reasons, Contains(HasSubstr("another purchase is in flight")));
    EXPECT_THAT(reasons, Contains("0:cancelled by user"));
    EXPECT_THAT(ReceiversOf("PurchaseSuccess"), testing::ElementsAre("app", "attribution"));

    const size_t shopSales = Journal("source", "ShopCurrency").size();
    EXPECT_GT(shopSales, 0u);
    store->Purchase(kGems, {}, {}, SinkSourceReason::MiniShop);
    Answer(Outcome::Confirmed);
    EXPECT_EQ(Journal("source", "MiniShop").size(), shopSales);
    EXPECT_EQ(Journal("source", "ShopCurrency").size(), shopSales);
}

TEST_F(PurchaseTest, TheStoreKnowsASubscriptionsEndAcrossRestarts) {
    StartStore();
    EXPECT_EQ(store->GetSubscriptionEndDate("sub_gold"), DateTime::Min());
    Buy("sub_gold");
    Answer(Outcome::Confirmed);
    const DateTime end = store->GetSubscriptionEndDate("sub_gold");
    EXPECT_NEAR((end - Time::DeviceUtcNow()).TotalDays(), 30, 0.01);

    for (const auto& [daysAway, expected] : {std::pair{10, end}, {21, DateTime::Min()}}) {
        store.reset();
        RestartAndLoad(TimeSpan::FromDays(daysAway));
        StartStore();
        EXPECT_EQ(store->GetSubscriptionEndDate("sub_gold"), expected);
    }
}

TEST_F(PurchaseTest, GivesUpAfterFourSilentAttempts) {
    BetterDebug::SetCanLog(true);
    auto& core = sandbox::Find<sandbox::SandboxServicesCore>(Device());
    core.stalled = true;
    store = std::make_shared<IAPManager>();
    store->Init();
    store->Init();
    Wait(90);
    EXPECT_EQ(core.startCount, 4);
    EXPECT_THAT(WholeLog(), HasSubstr("[IAP] No retries left after timeout."));

    core.stalled = false;
    Step(10);
    EXPECT_FALSE(store->Initialized());
}

TEST_F(PurchaseTest, AStoreThatRefusesForGoodIsAskedEverMoreRarely) {
    TrustedClock::SetOnlineState(true);
    auto& core = sandbox::Find<sandbox::SandboxServicesCore>(Device());
    core.failing = true;
    store = std::make_shared<IAPManager>();
    store->Initialization();
    Wait(1000);
    EXPECT_EQ(core.startCount, 10);
    TrustedClock::SetServerTime(DateTime::Utc(2026, 3, 9));
    EXPECT_EQ(core.startCount, 11) << "and at once when the player is back";
    Wait(1);
    errors.clear();

    const std::weak_ptr<IAPManager> old = store;
    store.reset();
    EXPECT_TRUE(old.expired()) << "it would go on beside the next one";
}

TEST_F(PurchaseTest, ACancelledStartUpIsTriedAgain) {
    auto& core = sandbox::Find<sandbox::SandboxServicesCore>(Device());
    core.failing = true;
    core.failure = platform::ServicesStartResult::Status::Cancelled;
    store = std::make_shared<IAPManager>();
    store->Init();
    Wait(1);
    EXPECT_FALSE(store->Initialized());
    ExpectError("IAPManager initialization failed");
    ExpectError("set to fail");

    core.failing = false;
    EXPECT_TRUE(WaitUntil([this] { return store->IsFetched(); }, 2));
}

TEST_F(PurchaseTest, OnIosTheLoadingViewCoversExactlyTheWait) {
    Prefab("app/Navigation").Instantiate();
    const auto navigation = app::NavigationManager::Instance();
    store = std::make_shared<IosIAPManager>();
    Buy(kGems);
    EXPECT_FALSE(navigation->IsShowLoading());

    IABConfig::Load() = {.m_isBazaar = true};
    StartStore<IosIAPManager>();
    EXPECT_EQ(store->GetProduct(kGems)->CurrencyCode, "USD") << "always the platform's store";
    for (const Outcome outcome : {Outcome::Cancelled, Outcome::Confirmed}) {
        Buy(kGems);
        EXPECT_TRUE(navigation->IsShowLoading());
        Answer(outcome);
        EXPECT_FALSE(navigation->IsShowLoading());
    }
    EXPECT_EQ(failures, 2);
    EXPECT_THAT(shown, ElementsAre(kGems));
}

} // namespace
} // namespace monetization
