#include "support/MonetizationFixture.h"

#include "app/NavigationManager.h"
#include "app/region/TimezoneManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "data/design/remote/AdConfig.h"
#include "data/design/shop/ShopResources.h"
#include "data/store/SubscriptionDates.h"
#include "monetization/ads/AdManager.h"
#include "monetization/ads/AdProvider.h"
#include "monetization/ads/InterstitialGate.h"
#include "platform/DeviceInfo.h"
#include "platform/Preferences.h"
#include "platform/Settings.h"
#include "sandbox/ads/SandboxMediation.h"
#include "sandbox/ads/SandboxRegionalAds.h"

namespace monetization {
namespace {

void MakeVeteran(UserProfile& profile) {
    profile.TotalPlaySessions = 1;
    profile.TotalPlayTimeInSeconds = 15 * 60;
    profile.progressionData->lastUnlockedChapter = 2;
}

/// The parameter is the device's time zone, which picks the network.
class AdsTest : public MonetizationFixture, public testing::WithParamInterface<std::string> {
protected:
    AdsTest() {
        Device().device->timeZone = GetParam();
        Build("<Object><TimeManager/><TimezoneManager/></Object>");
        Prefab("app/Navigation").Instantiate();
        Prefab("monetization/Services").Instantiate();
        app::TimeManager::SetOnlineState(true);
        App().interstitialAdConfigSo->SetData({true, 5, 1, 15, 2});
        MakeVeteran(CurrentProfile());
    }

    static AdManager& Ads() { return *AdManager::Instance(); }
    static app::NavigationManager& Navigation() { return *app::NavigationManager::Instance(); }
    bool IsRegional() const { return GetParam() == "Asia/Tehran"; }

    sandbox::StandIn& Network() {
        if (IsRegional()) return sandbox::Find<sandbox::SandboxRegionalAds>(Device());
        return sandbox::Find<sandbox::SandboxMediation>(Device());
    }

    /// The provider is ready, and its first loads are on their way.
    void StartAds() {
        Ads().Init();
        if (!IsRegional()) Step();
        ASSERT_EQ(Ads().GetAdProvider()->Name(), IsRegional() ? "AdiveryAdprovider" : "ApplovinAdProvider");
    }

    void AskForReward() {
        Ads().DisplayAd(AdType::Rewarded, AdZoneType::Gem, [this] { ++rewards; });
    }
    void LeaveBattle() {
        Ads().TryShowInterstitialThen([this] { ++continuations; }, AdPlacements::Interstitial);
    }

    void WatchToTheEnd() {
        finger.TapWhenReady("SandboxAd/continue");
        Step(4);
    }

    int rewards = 0;
    int continuations = 0;
};

INSTANTIATE_TEST_SUITE_P(Networks, AdsTest, testing::Values("Europe/Berlin", "Asia/Tehran"),
                         [](const auto& info) { return info.index == 0 ? "Mediation" : "Regional"; });

TEST_P(AdsTest, ARewardedAdPaysOnlyWhenWatched) {
    StartAds();
    AskForReward();
    EXPECT_TRUE(Navigation().IsShowLoading());
    finger.TapWhenReady("SandboxAd/close");
    Step(4);
    EXPECT_EQ(rewards, 0);
    EXPECT_FALSE(Ads().IsShownigAd());
    EXPECT_TRUE(Ads().CanShowInterstitial());

    AskForReward();
    EXPECT_TRUE(Ads().IsShownigAd());
    WatchToTheEnd();
    EXPECT_EQ(rewards, 1);
    EXPECT_FALSE(Ads().IsShownigAd());
    EXPECT_FALSE(Navigation().IsShowLoading());
    EXPECT_FALSE(Ads().CanShowInterstitial()) << "a rewarded ad restarts the cooldown too";
}

TEST_P(AdsTest, ClosingTheLoadingViewEndsTheRequestAndKeepsTheAd) {
    StartAds();
    Network().stalled = true;
    AskForReward();
    Navigation().ShowLoading(false);
    Step(2);
    EXPECT_FALSE(Ads().IsShownigAd());

    Network().stalled = false;
    Step(3);
    EXPECT_FALSE(AdPlayer().IsPlaying());
    EXPECT_EQ(Ads().GetAdProvider()->CachingState(), PrecachingState::Precached);
    AskForReward();
    EXPECT_TRUE(AdPlayer().IsPlaying());
    WatchToTheEnd();
    EXPECT_EQ(rewards, 1);
}

TEST_P(AdsTest, AskingAgainWhileTheAdComesUpTakesNoRewardAwayAndWorksOnceThatIsOver) {
    StartAds();
    Step(3);
    Network().stalled = true;
    AskForReward();
    Wait(0.5);
    AskForReward();
    EXPECT_FALSE(Navigation().IsShowLoading());
    Network().stalled = false;
    WatchToTheEnd();
    EXPECT_EQ(rewards, 1);

    Wait(2);
    Network().stalled = true; // As if the network never said what became of this one.
    AskForReward();
    AdPlayer().Close();
    EXPECT_TRUE(Ads().GetAdProvider()->IsShowing());
    Wait(5);
    EXPECT_FALSE(Ads().GetAdProvider()->IsShowing());
    AskForReward();
    EXPECT_TRUE(Navigation().IsShowLoading());
}

TEST_P(AdsTest, AFailedLoadTellsThePlayerAndPaysNothing) {
    Network().failing = true;
    StartAds();
    Step(3);
    EXPECT_FALSE(support::Finger::Find("toastBanner"));

    AskForReward();
    Step(3);
    EXPECT_TRUE(support::Finger::Find("toastBanner"));
    EXPECT_FALSE(Ads().IsShownigAd());
    EXPECT_EQ(rewards, 0);
}

TEST_P(AdsTest, TheGameMovesOnOnceUnderAnInterstitial) {
    StartAds();
    Step(3);
    LeaveBattle();
    Wait(2.9);
    EXPECT_TRUE(AdPlayer().IsPlaying());
    EXPECT_EQ(continuations, 0);
    WatchToTheEnd();
    EXPECT_EQ(continuations, 1);

    LeaveBattle();
    EXPECT_EQ(continuations, 2) << "at once, inside the cooldown";
    EXPECT_FALSE(AdPlayer().IsPlaying());
}

TEST_P(AdsTest, AnInterstitialThatIsNotReadyLeavesNothingBehind) {
    StartAds();
    Network().stalled = true;
    LeaveBattle();
    EXPECT_FALSE(Ads().IsShownigAd());
    Wait(3.1);
    EXPECT_EQ(continuations, 1);

    // Its load, still on the way, must not hold a rewarded ad up or take its reward.
    AskForReward();
    Network().stalled = false;
    WatchToTheEnd();
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(continuations, 1);
}

TEST_P(AdsTest, PayingPlayersAreSpared) {
    StartAds();
    Step(3);
    CurrentAccount().isAdFree = true;
    LeaveBattle();
    Step(2);
    EXPECT_EQ(continuations, 1);
    AskForReward();
    EXPECT_TRUE(AdPlayer().IsPlaying()) << "an ad-free account still watches rewarded ads";
    AdPlayer().Close();
    Step(4);

    SubscriptionData& subscription = App().shopResources->subscriptionData.at(0);
    subscription.includeNoAd = true;
    data::SubscriptionDates::Write(CurrentAccount().endSubscriptionsDate, subscription.sku, DateTime::Utc(2030, 1, 1));
    AskForReward();
    EXPECT_EQ(rewards, 0);
    Step(2);
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(CurrentProfile().LastAdSeenTime, DateTime::Min());
}

TEST_P(AdsTest, OnlyTheMediationNeedsToKnowARequestedLocation) {
    StartAds();
    Step(4);
    const Ref<AdProvider> provider = Ads().GetAdProvider();
    EXPECT_THROW(provider->GetAdIDFromLocation("Interstitial"), std::out_of_range);
    provider->RequestContent("Interstitial");
    Wait(1.5);
    EXPECT_EQ(provider->CachingState(), IsRegional() ? PrecachingState::Precached : PrecachingState::FailedToPrecached);
    provider->ResetIfNotPrecached();
    EXPECT_EQ(provider->CachingState(), IsRegional() ? PrecachingState::Precached : PrecachingState::Idle);
}

TEST_P(AdsTest, NoAdIsShownOffline) {
    app::TimeManager::SetOnlineState(false);
    Ads().Init();
    AskForReward();
    EXPECT_TRUE(Navigation().IsOpenPopup(app::UIScreenName::SystemMessagePopup));
    LeaveBattle();
    EXPECT_EQ(continuations, 1);
    Wait(11);
    EXPECT_FALSE(Ads().GetAdProvider());
    EXPECT_EQ(rewards, 0);

    app::TimeManager::SetOnlineState(true);
    Step(5);
    AskForReward();
    WatchToTheEnd();
    EXPECT_EQ(rewards, 1) << "who connects later can watch them";
}

TEST_P(AdsTest, NoAccountIdReachesTheLog) {
    BetterDebug::SetCanLog(true);
    for (const std::string name : {"mediationAds.interstitialUnit", "mediationAds.rewardedUnit", "regionalAds.appId",
                                   "regionalAds.interstitialPlacement", "regionalAds.rewardedPlacement"}) {
        Device().settings->Set(name, "s3cret-" + name);
    }
    StartAds();
    AskForReward();
    WatchToTheEnd();
    Network().failing = true;
    AskForReward();
    Wait(2);
    EXPECT_THAT(WholeLog(), testing::HasSubstr("[Ads] Cancelled Rewarded"));
    EXPECT_THAT(WholeLog(), testing::Not(testing::HasSubstr("s3cret")));
}

using InterstitialGateTest = MonetizationFixture;

TEST_F(InterstitialGateTest, EveryConditionHoldsToItsEdge) {
    const DateTime now = DateTime::Utc(2026, 5, 1);
    const auto allowsAfter = [now](const std::function<void(UserProfile&)>& change) {
        UserProfile profile = Clone(CurrentProfile());
        MakeVeteran(profile);
        change(profile);
        return InterstitialGate::Allows({true, 5, 1, 15, 2}, profile, now);
    };
    EXPECT_TRUE(allowsAfter([](UserProfile&) {}));
    EXPECT_TRUE(allowsAfter([now](UserProfile& p) { p.LastAdSeenTime = now.AddSeconds(-300); }));
    EXPECT_FALSE(allowsAfter([now](UserProfile& p) { p.LastAdSeenTime = now.AddSeconds(-299); }));
    EXPECT_FALSE(allowsAfter([](UserProfile& p) { p.TotalPlaySessions = 0; }));
    EXPECT_FALSE(allowsAfter([](UserProfile& p) { p.TotalPlayTimeInSeconds -= 1; }));
    EXPECT_FALSE(allowsAfter([](UserProfile& p) { p.progressionData->lastUnlockedChapter = 1; }));
}

TEST_F(InterstitialGateTest, AReadablePreferenceOverridesTheDesignData) {
    App().interstitialAdConfigSo->SetData({true, 9, 1, 15, 2});
    Device().preferences->SetString("InterstitialAdConfig", R"({"isActive": false})");
    EXPECT_FALSE(InterstitialGate::LoadInterstitialConfig().isActive);
    Device().preferences->SetString("InterstitialAdConfig", "{broken");
    EXPECT_EQ(InterstitialGate::LoadInterstitialConfig().cooldownPerMin, 9);
}

} // namespace
} // namespace monetization
