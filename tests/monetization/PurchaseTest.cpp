#include "support/MonetizationFixture.h"

#include "app/navigation/NavigationManager.h"
#include "monetization/purchases/IosIAPManager.h"
#include "monetization/purchases/selection/IABConfig.h"
#include "monetization/purchases/selection/PurchasingModuleSelection.h"
#include "platform/DeviceInfo.h"
#include "sandbox/store/SandboxServicesCore.h"

namespace monetization {
namespace {

using Outcome = sandbox::Till::Outcome;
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
        ASSERT_TRUE(WaitUntil([this] { return store->IsFetched(); }));
        Step(3);
    }

    void Buy(const std::string& sku) {
        const auto grant = [this, sku] {
            granted.push_back(sku);
            Grant(CurrencyType::Gem, kGemsPerPack);
        };
        store->Purchase(sku, grant, [this] { ++failures; });
    }

    void Answer(Outcome outcome) {
        ASSERT_TRUE(Till().IsSheetOpen());
        Till().Decide(outcome);
        Step(4);
    }

    std::shared_ptr<IAPManager> store;
    std::vector<std::string> granted;
    int failures = 0;
};

class EveryStoreTest : public PurchaseTest, public testing::WithParamInterface<std::string> {
protected:
    EveryStoreTest() { Open(); }

    void Open() {
        const std::string& name = GetParam();
        IABConfig& config = IABConfig::Load();
        config.m_usePlatformIapSetting = name == "Sandbox" || name == "Xsolla";
        config.m_isBazaar = name == "Bazaar";
        config.m_isMyket = name == "Myket";
        config.m_isRuStore = name == "RuStore";
        if (name == "Xsolla") {
            *WebShopSettings::Load() = {true, 7, "login"};
            Device().device->simCountry = "RU";
        }
        ASSERT_EQ(PurchasingModuleSelection::GetPurchasingModule(false).storeName, name);
        StartStore();
    }

    void RestartGame() {
        store.reset();
        RestartAndLoad();
        Open();
    }
};

INSTANTIATE_TEST_SUITE_P(Stores, EveryStoreTest, testing::Values("Sandbox", "Bazaar", "Myket", "Xsolla", "RuStore"),
                         [](const auto& info) { return info.param; });

TEST_P(EveryStoreTest, GrantsOnlyWhatIsConfirmedOnTheSheet) {
    const int64_t gemsBefore = Balance(CurrencyType::Gem);
    for (const char* button : {"cancel", "fail", "confirm"}) {
        Buy(kGems);
        finger.TapWhenReady(std::string("StoreSheet/") + button);
        Step(4);
    }
    EXPECT_EQ(failures, 2);
    EXPECT_EQ(granted.size(), 1u);
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
    if (GetParam() == "Xsolla") ExpectError("[Xsolla] Purchase failed");

    RestartGame();
    EXPECT_EQ(Balance(CurrencyType::Gem), gemsBefore + kGemsPerPack) << "the service saves the grant";
}

TEST_P(EveryStoreTest, ALateOrRepeatedAnswerGrantsOnce) {
    Buy(kGems);
    Till().stalled = true;
    Answer(Outcome::Confirmed);
    Wait(20);
    EXPECT_THAT(granted, IsEmpty());
    Till().RepeatLastAnswer();
    Till().stalled = false;
    Step(4);
    EXPECT_EQ(granted.size(), 1u);

    // Nor may the repeat pay for the next purchase.
    Buy(kGems);
    Till().RepeatLastAnswer();
    Step(4);
    Answer(Outcome::Cancelled);
    EXPECT_EQ(granted.size(), 1u);
    EXPECT_EQ(failures, 1);
}

TEST_P(EveryStoreTest, APaymentThatOutlivesTheGameAnswersTheNextPurchaseOfItsProduct) {
    Buy(kGems);
    Till().stalled = true;
    Answer(Outcome::Confirmed);
    RestartGame();
    EXPECT_THAT(granted, IsEmpty());

    Buy("gem_pack_2");
    Answer(Outcome::Cancelled);
    EXPECT_THAT(granted, IsEmpty());

    Buy(kGems);
    Step(4);
    EXPECT_FALSE(Till().IsSheetOpen());
    EXPECT_THAT(granted, testing::ElementsAre(kGems));
    EXPECT_EQ(Till().Receipts().size(), 1u);
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
}

class ConsumingStoreTest : public EveryStoreTest {};
INSTANTIATE_TEST_SUITE_P(Stores, ConsumingStoreTest, testing::Values("Sandbox", "Bazaar", "Myket", "Xsolla"),
                         [](const auto& info) { return info.param; });

TEST_P(ConsumingStoreTest, ALostConsumeIsRepeatedWithoutASecondGrant) {
    Buy(kGems);
    Till().failing = true;
    Answer(Outcome::Confirmed);
    ASSERT_EQ(Till().Unfinished().size(), 1u);

    RestartGame();
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
    Buy(kGems);
    Answer(Outcome::Cancelled);
    EXPECT_EQ(granted.size(), 1u);
}

TEST_F(PurchaseTest, ReceiptsThatComeAfterBazaarsTimerStillCount) {
    const auto useBazaar = [] { IABConfig::Load() = {.m_isBazaar = true}; };
    useBazaar();
    StartStore();
    Buy(kGems);
    Till().Decide(Outcome::Confirmed);
    store.reset();
    RestartAndLoad();

    useBazaar();
    Till().delayFrames = 6 * 60;
    StartStore();
    Wait(2);
    Buy(kGems);
    EXPECT_EQ(granted.size(), 1u);
}

TEST_F(PurchaseTest, FailsAtOnceWithoutAStoreOrWhileAnotherIsInFlight) {
    store = std::make_shared<IAPManager>();
    Buy(kGems);
    EXPECT_EQ(failures, 1);

    StartStore();
    Buy("no_such_product");
    EXPECT_EQ(failures, 2);
    Buy(kGems);
    Buy("gem_pack_2");
    EXPECT_EQ(failures, 3);
    Answer(Outcome::Confirmed);
    EXPECT_THAT(granted, testing::ElementsAre(kGems));
}

TEST_F(PurchaseTest, AGrantThatThrowsStaysOwed) {
    StartStore();
    store->Purchase(kGems, [] { throw std::runtime_error("the card is gone"); }, {});
    Answer(Outcome::Confirmed);
    ExpectError("the card is gone");
    EXPECT_EQ(Till().Unfinished().size(), 1u);

    Buy(kGems);
    EXPECT_EQ(granted.size(), 1u);
    EXPECT_THAT(Till().Unfinished(), IsEmpty());
}

TEST_F(PurchaseTest, ANewServiceTakesOverTheRunningStoreAndWhatItOwes) {
    StartStore();
    Buy(kGems);
    StartStore();
    Answer(Outcome::Confirmed);
    EXPECT_THAT(granted, IsEmpty());
    Buy(kGems);
    EXPECT_EQ(granted.size(), 1u);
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
    Answer(Outcome::Failed);
    Buy(kGems);
    Answer(Outcome::Confirmed);

    const Json failure = Journal("event", "PurchaseFail").at(0)["parameters"];
    EXPECT_EQ(failure["ProductID"].AsString(), kGems);
    EXPECT_EQ(failure["Reason"].AsString(), "0:cancelled by user");
    EXPECT_THAT(ReceiversOf("PurchaseSuccess"), testing::ElementsAre("app", "attribution"));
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
    EXPECT_EQ(granted.size(), 1u);
}

} // namespace
} // namespace monetization
