#include "support/EngineTest.h"

#include "foundation/logging/BetterDebug.h"
#include "monetization/purchases/selection/CustomPurchasingModule.h"
#include "monetization/purchases/selection/PurchasingModuleSelection.h"
#include "monetization/purchases/selection/StoreUtility.h"
#include "monetization/stores/BazaarStoreAdapter.h"
#include "monetization/stores/MyketStore.h"
#include "monetization/stores/RuStoreStore.h"
#include "monetization/stores/XsollaStore.h"
#include "monetization/stores/base/GatewayHelpers.h"
#include "monetization/stores/base/IABConfig.h"
#include "platform/DeviceInfo.h"
#include "platform/headless/RecordingSystemUi.h"
#include "sandbox/store/Till.h"

namespace monetization {
namespace {

using StoresTest = support::EngineTest;

std::string ChosenStore(bool forceGateway = false) {
    return PurchasingModuleSelection::GetPurchasingModule(forceGateway).storeName;
}

TEST_F(StoresTest, ARussianPlayerIsKnownByAnySignal) {
    platform::DeviceInfo& device = *Device().device;
    device.localeCountry = "DE";
    EXPECT_FALSE(StoreUtility::IsRussianUser());
    device.timeZone = "europe/samara";
    EXPECT_TRUE(StoreUtility::IsRussianUser());
    device.timeZone = "Europe/Berlin";
    device.simCountry = " ru ";
    EXPECT_TRUE(StoreUtility::IsRussianUser());
}

TEST_F(StoresTest, TheWebShopServesARussianPlayerOnlyWhenItIsOnAndFilledIn) {
    Device().device->simCountry = "RU";
    EXPECT_EQ(ChosenStore(), "Sandbox");
    IABConfig::Load().m_isRuStore = true;
    EXPECT_EQ(ChosenStore(), "RuStore");
    WebShopSettings::Load()->enabled = true;
    EXPECT_EQ(ChosenStore(), "RuStore");
    *WebShopSettings::Load() = {true, 7, "login"};
    EXPECT_EQ(ChosenStore(), "Xsolla");
}

TEST_F(StoresTest, TheConfigurationPicksTheStore) {
    IABConfig::Load() = {.m_isBazaar = true, .m_isMyket = true};
    EXPECT_EQ(ChosenStore(), "Bazaar");
    EXPECT_EQ(PurchasingModuleSelection::StoreName(), "Bazaar");
    IABConfig::Load() = {.m_usePlatformIapSetting = true, .m_isAndroidZarinpal = true};
    EXPECT_EQ(ChosenStore(true), "Zarinpal");
    EXPECT_EQ(ChosenStore(false), "Sandbox");
    IABConfig::Load() = {};
    EXPECT_THROW(ChosenStore(), std::logic_error);
}

TEST_F(StoresTest, AModuleKeepsItsAdapterUntilANewOneIsAskedFor) {
    CustomPurchasingModule module(AppStore::Myket);
    module.Configure();
    const auto first = module.storeInstance;
    module.Configure();
    EXPECT_EQ(module.storeInstance, first);
    module.InstantiateStore();
    EXPECT_TRUE(module.storeInstance && module.storeInstance != first);
}

TEST_F(StoresTest, MyketDeliversASingleProductOnce) {
    MyketStore store;
    std::vector<size_t> deliveries;
    store.OnProductsFetched.Subscribe(&store, [&](const auto& products) { deliveries.push_back(products.size()); });
    store.Connect();
    store.FetchProducts({{"gem_pack_1"}, {"unknown"}});
    Wait(16);
    EXPECT_THAT(deliveries, testing::ElementsAre(1));
}

TEST_F(StoresTest, BazaarGivesUpAfterSixFailedQueries) {
    BetterDebug::SetCanLog(true);
    BazaarStoreAdapter store;
    int failures = 0;
    store.OnProductsFetchFailed.Subscribe(&store, [&failures] { ++failures; });
    store.Connect();
    Step();
    sandbox::Find<sandbox::Till>(Device()).failing = true;
    store.FetchProducts({{"gem_pack_1"}});
    Step(5);
    EXPECT_EQ(failures, 0);
    Step(20);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(store.StoreConnectionState(), ConnectionState::Connected);
    EXPECT_THAT(infos,
                testing::Contains(testing::HasSubstr(R"(Bazaar RetrieveProducts: count: 1, [{"id":"gem_pack_1")")));
}

TEST_F(StoresTest, ReadsPrices) {
    EXPECT_EQ(BazaarStoreAdapter().GetPriceValue("120,000 IRR"), 120000);
    EXPECT_EQ(BazaarStoreAdapter().GetPriceValue("5 ???"), 0);
    EXPECT_EQ(MyketStore().GetPriceValue("۴۹٬۰۰۰ ریال"), 49000);
    EXPECT_EQ(MyketStore().GetPriceValue(""), 0);
    EXPECT_EQ(RuStoreStore::ToDecimalPrice(12900), 129);

    platform::WebShop::Product product{"a", "", "", "USD", 1'990'000, 990'000, "$1.99", ""};
    EXPECT_DOUBLE_EQ(XsollaStore::ToProductDescription(product, {}).metadata.localizedPrice, 1.99);
    product.formattedDiscountedPrice = "$0.99";
    EXPECT_DOUBLE_EQ(XsollaStore::ToProductDescription(product, {}).metadata.localizedPrice, 0.99);
}

TEST_F(StoresTest, TheRuStoreReceiptKeepsItsLayoutAndEscapesItsValues) {
    EXPECT_EQ(RuStoreStore::BuildPlatformStyleReceipt("RuStore", "t\"1", "i", "p", true),
              R"({"Store":"RuStore","TransactionID":"t\"1","InvoiceID":"i","ProductID":"p","Sandbox":true })");
}

TEST_F(StoresTest, OnlyWebLinksAreOpened) {
    for (const char* link : {"file:///etc/passwd", "mailto:a@b.example", "https://pay.example/1"})
        WebViewManager::Show(link);
    EXPECT_THAT(platform::RecordingSystemUi::Of(Device()).links, testing::ElementsAre("https://pay.example/1"));
}

} // namespace
} // namespace monetization
