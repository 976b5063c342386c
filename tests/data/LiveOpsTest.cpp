/*
 * Tests which live campaigns are active and which offers they put in the shop, the startup popup,
 * the battle side panel and the splash. Campaigns and older events are written to the preferences
 * as JSON, as remote settings would leave them, and the services read them from there.
 * LiveOpsCampaignService picks and orders the campaigns; OfferResolver then combines them with the
 * shop tables, the purchases and the chapter progress. The fixture sets a small shop, a build
 * number and the logging switch, which all influence the results.
 */
#include "app/time/TimeManager.h"
#include "data/design/shop/ShopResources.h"
#include "data/liveops/LiveOpsCampaignService.h"
#include "data/liveops/OfferResolver.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Preferences.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using namespace LiveOpsCampaignService;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr auto kShop = R"({
    "eventOffers": [{"SectionName": "Spooky", "SectionType": "EventHalloween", "SectionItems": [{"sku": "candy"}]}],
    "shopSectionTemplates": [{"sectionType": "EventOffer"}],
    "offerPackResources": {"offerPacksForPopup": ["first", "second"], "offerPackList": {"offer_packs": [
        {"sku": "pumpkin", "eventType": "Halloween", "hasSplash": true},
        {"sku": "plain", "pack_name": "Plain", "eventKey": "spring", "hasPopUp": true, "Original_Cost": 1, "Current_Cost": 2}
    ]}}})";

class LiveOps : public support::PlayerFixture {
protected:
    // Build 120 is the number the campaign gates compare with. Logging is off because turning it
    // on makes Halloween count as active even without such an event.
    LiveOps() {
        *App().shopResources = {};
        ReadJson(*App().shopResources, Json::Parse(kShop), JsonForm::Content);
        foundation::BuildConfig::Current().version = "1.0.120";
        BetterDebug::SetCanLog(false);
    }

    void SetCampaigns(const std::string& text) { Device().preferences->SetString("LiveOpsCampaigns", text); }
    void SetEvents(const std::string& list) {
        Device().preferences->SetString("ActiveEvents", R"({"events":)" + list + "}");
    }

    static std::vector<std::string> ActiveIds() {
        std::vector<std::string> ids;
        for (const auto& campaign : GetActiveCampaigns())
            ids.push_back(campaign.campaignId);
        return ids;
    }
};

TEST_F(LiveOps, BoundsAndGatesDecideWhatIsActiveAndPriorityThenEndOrdersIt) {
    // The test clock stands at noon UTC, and 14:00 at +02:00 is that same moment. Both bounds are
    // inclusive, so "ends now" and "starts now" are active, while a fraction of a second before or
    // a second after is not.
    SetCampaigns(R"([
        {"campaignId": "ends now", "priority": 200, "endTime": "2026-03-10T14:00:00+02:00", "offerSkus": ["a"]},
        {"campaignId": "ended", "endTime": "2026-03-10T11:59:59.9999999Z"},
        {"campaignId": "starts now", "startTime": "2026-03-10T12:00:00Z"},
        {"campaignId": "not yet", "startTime": "2026-03-10T12:00:01Z"},
        {"campaignId": "endless", "priority": 200, "offerSkus": ["b"]},
        {"campaignId": "off", "enabled": false},
        {"campaignId": "newer build", "bundleVersion": 121},
        null,
        {"campaignId": "own gate", "minBundleVersion": 120, "bundleVersion": 500, "priority": 300}])");
    // Priority 300 leads, and minBundleVersion 120 overrides its bundleVersion of 500. Between the
    // two at 200, the one without an end comes first.
    EXPECT_THAT(ActiveIds(), ElementsAre("own gate", "endless", "ends now", "starts now"));
    EXPECT_EQ(TryGetCampaignEndTimeForOffer("a"), app::TimeManager::UtcNow());
    // A campaign without an end has no time to offer, so the result is empty.
    EXPECT_FALSE(TryGetCampaignEndTimeForOffer("b"));
}

TEST_F(LiveOps, OlderEventsCountOnlyWhileNoRemoteCampaignIsActive) {
    SetEvents(R"([{"EventType": 4}, {"EventType": 3}, null, {"EventType": -1, "EventKey": " "}])");
    // "Lucky-Spin" still matches the feature key, so the hyphen does not count.
    SetCampaigns(R"({"campaigns": [{"campaignId": "remote", "featureKeys": ["Lucky-Spin"]}]})");
    EXPECT_THAT(ActiveIds(), ElementsAre("remote"));
    EXPECT_TRUE(IsFeatureActive(LiveOpsFeatureKeys::LuckySpin));

    // A disabled campaign, broken JSON and blank text all leave no remote campaign, and the older
    // events take over. The null entry and the one with a blank key are skipped.
    for (const char* none : {R"([{"enabled": false}])", "{cut", " "}) {
        SetCampaigns(none);
        EXPECT_THAT(ActiveIds(), ElementsAre("legacy_blackfriday")) << none;
    }
    EXPECT_FALSE(IsLegacyEventActive(EventType::Halloween));
    BetterDebug::SetCanLog(true);
    EXPECT_TRUE(IsLegacyEventActive(EventType::Halloween));
}

TEST_F(LiveOps, ADataDrivenEventTakesItsOffersAndPlacementsFromThePacks) {
    // The key is matched without outer spaces or case, so " SPRING " finds the pack marked
    // "spring". That pack supplies the name, and its popup flag the placement.
    SetEvents(R"([{"EventType": -1, "EventKey": " SPRING "}])");
    const LiveOpsCampaignConfig campaign = GetActiveCampaigns().at(0);
    EXPECT_EQ(campaign.displayNameKey, "Plain");
    EXPECT_THAT(campaign.placements, ElementsAre("startup_popup"));

    // The event's pack comes first, followed by one pack from the general popup list. Once both
    // are bought, the next unbought one, "second", moves up.
    EXPECT_THAT(OfferResolver::GetStartupPopupOfferSkus(), ElementsAre("plain", "first"));
    CurrentAccount().boughtChapterPacks = {"plain", "first"};
    EXPECT_THAT(OfferResolver::GetStartupPopupOfferSkus(), ElementsAre("second"));
}

TEST_F(LiveOps, HalloweenPacksAreLockedEverywhereButInTheShop) {
    SetEvents(R"([{"EventType": 1}])");
    // Chapter 2 is one short of what the packs need. The shop shows its two items anyway, while
    // the side panel and the splash stay empty until chapter 3.
    CurrentProgression().lastUnlockedChapter = 2;
    const ShopSection section = OfferResolver::GetShopEventSections().at(0);
    EXPECT_EQ(section.SectionName, "Spooky");
    EXPECT_EQ(section.SectionType, SectionTypes::EventOffer) << "only the general section has a template";
    EXPECT_EQ(section.SectionItems.size(), 2u);
    EXPECT_THAT(OfferResolver::GetBattleSidePanelOfferSkus(), IsEmpty());
    EXPECT_FALSE(OfferResolver::TryGetActiveSplashOfferPack());

    CurrentProgression().lastUnlockedChapter = 3;
    EXPECT_THAT(OfferResolver::GetBattleSidePanelOfferSkus(), ElementsAre("pumpkin"));
    EXPECT_EQ(OfferResolver::TryGetActiveSplashOfferPack().value().offerPack.sku, "pumpkin");

    // Buying the section's two items leaves it empty, and an empty section is dropped rather than
    // shown.
    CurrentAccount().boughtChapterPacks = {"pumpkin", "candy"};
    EXPECT_THAT(OfferResolver::GetShopEventSections(), IsEmpty());
}

TEST_F(LiveOps, ARepeatedSkuIsKeptInTheShopAndListedOnceElsewhere) {
    // The blank and the unknown SKU are dropped, but the repeated one stays twice in the shop. The
    // placement is recognised even when written with a space.
    SetCampaigns(
        R"([{"offerSkus": ["plain", "", "unknown", "plain"], "placements": ["Shop Section", "BattleSidePanel"]}])");
    const std::vector<SectionItem> items = OfferResolver::GetShopEventSections().at(0).SectionItems;
    ASSERT_EQ(items.size(), 2u);
    // The pack lists an original cost of 1 and a current cost of 2, so the original is raised to
    // 2.
    EXPECT_EQ(items[0].prices.at(1).cost, 2) << "the crossed-out price is never below the real one";
    EXPECT_THAT(OfferResolver::GetBattleSidePanelOfferSkus(), ElementsAre("plain"));
}

} // namespace
} // namespace data
