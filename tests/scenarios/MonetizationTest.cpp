#include "support/GameTest.h"

#include "data/store/IIapService.h"
#include "foundation/services/AppServiceLocator.h"
#include "monetization/ads/AdManager.h"
#include "sandbox/analytics/Journal.h"

namespace monetization {
namespace {

using MonetizationScenario = support::GameTest;

TEST_F(MonetizationScenario, TheBootStartsTheStoreTheAdsAndTheAnalytics) {
    support::BootToEmptyScene(*this);
    AppServiceLocator::Require<IIapService>().StartDelivery();
    int grants = 0;
    AppServiceLocator::Require<IIapService>().Purchase("sub_gold", [&grants](const auto&) { ++grants; }, {});
    finger.TapWhenReady("StoreSheet/confirm");
    AdManager::Instance()->DisplayAd(AdType::Rewarded, AdZoneType::Gem, [&grants] { ++grants; });
    finger.TapWhenReady("SandboxAd/continue");
    Step(5);
    EXPECT_EQ(grants, 2);

    std::set<std::string> events;
    for (const Json& line : sandbox::Journal::Read(*Device().files))
        events.insert(line["name"].AsString());
    EXPECT_THAT(events, testing::IsSupersetOf({"SplashEnd", "AppsflyerSuccess", "PurchaseSuccess", "ad_impression"}));

    Relaunch();
    EXPECT_TRUE(AppServiceLocator::Require<IIapService>().IsFetched()) << "prices are known once the splash has gone";
}

} // namespace
} // namespace monetization
