#include "support/MonetizationFixture.h"

#include "analytics/AnalyticManager.h"
#include "analytics/AppsFlyerRoi360Bootstrap.h"
#include "analytics/providers/AdTraceAnalytic.h"
#include "analytics/providers/GameAnalytic.h"
#include "data/design/remote/DeviceConfig.h"
#include "data/save/AnalyticExtension.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "monetization/ads/AdProvider.h"
#include "monetization/recording/AndroidPerformanceTunerBootstrap.h"
#include "monetization/recording/SmartLookInit.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
#include "platform/Settings.h"
#include "sandbox/analytics/JournalAnalytics.h"
#include "sandbox/analytics/JournalAttribution.h"

namespace analytics {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

using AnalyticsTest = monetization::MonetizationFixture;

TEST_F(AnalyticsTest, EachStandardEventReachesJustTheProvidersThatListIt) {
    using enum EventTypes;
    const std::map<EventTypes, std::vector<std::string>> exceptions = {
        {None, {}},
        {ActiveDeck, {}},
        {ShopItemClicked, {}},
        {AppsflyerSuccess, {"app"}},
        {AppsFlyerFail, {"app"}},
        {MainHallDestruction, {"app"}},
        {OpenChapterChest, {"app", "attribution", "progression"}},
        {OpenShopChest, {"app", "attribution", "progression"}},
    };
    StartAnalytics();
    for (const EventTypes type : EnumValues<EventTypes>()) {
        analytics::AnalyticManager::LogEvent(type);
        const auto expected =
            exceptions.contains(type) ? exceptions.at(type) : std::vector<std::string>{"app", "attribution"};
        EXPECT_EQ(ReceiversOf(EnumName(type)), expected) << EnumName(type);
    }
}

TEST_F(AnalyticsTest, NamedEventsFollowTheirRoute) {
    StartAnalytics();
    analytics::AnalyticManager::LogEvent("free");
    analytics::AnalyticManager::LogEvent(" ");
    analytics::AnalyticManager::LogActonEvent("action");
    analytics::AnalyticManager::LogAppsflyerEvent("milestone");
    EXPECT_THAT(ReceiversOf("free"), ElementsAre("app", "progression", "social", "attribution"));
    EXPECT_THAT(ReceiversOf(" "), IsEmpty());
    EXPECT_THAT(ReceiversOf("action"), IsEmpty());
    EXPECT_THAT(ReceiversOf("milestone"), ElementsAre("attribution"));
}

TEST_F(AnalyticsTest, EventsWaitForThePlayTimeAndForTheirService) {
    BootAnalytics();
    analytics::AnalyticManager::LogEvent(EventTypes::Revive, {{"totalPlayTime", "mine"}, {"Wave", "1"}});
    analytics::AnalyticManager::LogEvent(EventTypes::Revive, {{"Wave", "2"}});
    EXPECT_THAT(ReceiversOf("Revive"), IsEmpty());

    data::CurrentProfile().TotalPlayTimeInSeconds = 125.9;
    StartPlayTime();
    EXPECT_THAT(ReceiversOf("Revive"), ElementsAre("attribution", "attribution"));
    FinishPlatformStartUp();
    const auto lines = Journal("event", "Revive");
    EXPECT_EQ(lines.at(2)["parameters"].Dump(), R"({"totalPlayTime":"125","Wave":"1"})");
    EXPECT_EQ(lines.at(3)["parameters"].Dump(), R"({"Wave":"2","totalPlayTime":"125"})");
}

TEST_F(AnalyticsTest, ADevelopmentBuildSendsOnlyWhatBypassesTheHub) {
    BetterDebug::SetCanLog(true);
    StartAnalytics();
    const size_t before = sandbox::Journal::Read(*Device().files).size();
    analytics::AnalyticManager::LogEvent(EventTypes::OpenShopChest);
    analytics::AnalyticManager::LogEvent("free");
    analytics::AnalyticManager::LogCrash("crumb");
    AnalyticManager::ConfirmPrivacy();
    data::AnalyticExtension::SourceEvent(5, data::CurrencyType::Coin, data::SinkSourceReason::Quest);
    EXPECT_THAT(sandbox::Journal::Read(*Device().files), SizeIs(before));

    GameAnalytic::LogChapterState("Chapter_2", false);
    EXPECT_EQ(Journal("progression", "Chapter:Chapter_2").at(0)["parameters"]["status"].AsString(), "fail");
}

TEST_F(AnalyticsTest, AFailingOrAbsentServiceDoesNotStopTheOthers) {
    sandbox::Find<sandbox::JournalSocialEvents>(Device()).failing = true;
    Device().progressionAnalytics.reset();
    StartAnalytics();
    ExpectError("[Facebook] Init failed");

    sandbox::Find<sandbox::JournalAppAnalytics>(Device()).failing = true;
    AnalyticManager::LogEvent("free");
    ExpectError("app service is set to fail");
    EXPECT_THAT(ReceiversOf("free"), ElementsAre("attribution"));

    // They are called in the middle of payments and scene changes.
    AnalyticManager::LogCrash("breadcrumb");
    foundation::OrvCrashDebug::Log("breadcrumb");
    AnalyticManager::SetUserProperty();
    ExpectError("app service is set to fail");
}

TEST_F(AnalyticsTest, TheProgressionServiceStartsWhateverThePlayerSaysToTracking) {
    StartAnalytics();
    const size_t starts = Journal("start", "").size();
    for (const TrackingPermission outcome : EnumValues<TrackingPermission>())
        AnalyticManager::Instance()->GameAnalytic()->OnTrackingPermissionAnswered(outcome);
    EXPECT_THAT(Journal("start", ""), SizeIs(starts + 4));
}

TEST_F(AnalyticsTest, AFailedDesignEventIsReportedToItsOwnService) {
    struct Choosy : sandbox::JournalProgression {
        explicit Choosy(const JournalProgression& service) : JournalProgression(service) {}
        void NewDesignEvent(const std::string& name, const platform::EventParameters& fields) override {
            if (name == "bad") throw std::runtime_error("refused");
            JournalProgression::NewDesignEvent(name, fields);
        }
    };
    Device().progressionAnalytics = std::make_shared<Choosy>(sandbox::Find<sandbox::JournalProgression>(Device()));
    GameAnalytic().LogEvent("bad", {});
    EXPECT_EQ(Journal("event", "Exception").at(0)["parameters"]["Error Message"].AsString(), "refused");
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre("refused", "refused"));
}

TEST_F(AnalyticsTest, CurrencyChangesBecomeFlows) {
    StartAnalytics();
    data::Hub().AddCurrency(50, data::CurrencyType::Coin, false, data::SinkSourceReason::ChestReward);
    data::AnalyticExtension::SinkEvent(7, data::CurrencyType::LegendaryToken, data::SinkSourceReason::HighPowerSupply);
    data::AnalyticExtension::SourceEvent(0, data::CurrencyType::Gem, data::SinkSourceReason::Quest);
    data::AnalyticExtension::SinkEvent(1, data::CurrencyType::Gem, data::SinkSourceReason::ChangeUsername);
    data::AnalyticExtension::SourceEvent(1, data::CurrencyType::Gem, data::SinkSourceReason::SeasonPass);

    EXPECT_EQ(Journal("source", "ChestReward").at(0)["parameters"].Dump(),
              R"({"currency":"coin","amount":50,"itemType":"reward"})");
    EXPECT_EQ(Journal("sink", "HighPowerSupply").at(0)["parameters"].Dump(),
              R"({"currency":"legendaryToken","amount":7,"itemType":"shop"})");
    EXPECT_THAT(Journal("source", "Quest"), IsEmpty());
    EXPECT_THAT(WholeLog(), testing::HasSubstr("invalid Source Reason: SeasonPass"));

    GameAnalytic::LogSink(data::CurrencyType::Gem, 3, "shop", "direct");
    GameAnalytic::LogSource(data::CurrencyType::Coin, 3, "shop", "direct");
    EXPECT_EQ(Journal("sink", "direct").at(0)["parameters"]["currency"].AsString(), "Gem");
    EXPECT_EQ(Journal("source", "direct").at(0)["parameters"]["currency"].AsString(), "Coin");
}

TEST_F(AnalyticsTest, RevenueGoesToEveryProviderButTheAttribution) {
    Asset<AdTraceData>("design/AdTraceData")->enabled = true;
    StartAnalytics();
    AnalyticManager::LogRevenue(Json::Parse(R"({"pk": "gem_pack_2", "pv": 4.99})"));
    EXPECT_EQ(Journal("revenue", "gem_pack_2").at(0)["parameters"]["amount"].AsInteger(), 4);
    EXPECT_EQ(Journal("revenue", "USD").at(0)["service"].AsString(), "social");
    EXPECT_EQ(Journal("revenue", "Revenue").at(0)["service"].AsString(), "regionalAttribution");
}

TEST_F(AnalyticsTest, AdRevenueIsReportedOnceAlsoAfterARestartInTheProcess) {
    StartAnalytics();
    monetization::AdProvider::OnAdPaid({0, "Net", "unit", "INTER", "AppLovin", "USD", "gem"});
    EXPECT_THAT(Journal("adRevenue", "Net"), IsEmpty());

    monetization::AdProvider::DisposeOnAdPaid();
    Prefab("monetization/Services").Instantiate();
    Step();
    AnalyticManager::Instance()->Boot();
    AnalyticManager::Instance()->Boot();
    EXPECT_THAT(Scenes::FindAll<AnalyticManager>(), SizeIs(1));
    monetization::AdProvider::OnAdPaid({0.5, "", "unit", "INTER", "AppLovin", "eur", "gem"});
    EXPECT_THAT(Journal("event", "ad_impression"), SizeIs(2));
    ASSERT_THAT(Journal("adRevenue", "AppLovin"), SizeIs(1));
    EXPECT_EQ(Journal("adRevenue", "AppLovin")[0]["parameters"]["currency"].AsString(), "EUR");
}

TEST_F(AnalyticsTest, TheAttributionReportsItsStartAndTheFirstLaunchOnly) {
    StartAnalytics();
    Device().settings->Set("attribution.devKey", " ");
    AppsFlyerRoi360Bootstrap::Instance()->Initialize();
    ExpectError("Dev Key is missing");
    EXPECT_THAT(ReceiversOf("AppsFlyerFail"), ElementsAre("app"));

    Device().settings->Set("attribution.devKey", "s3cret");
    BetterDebug::SetCanLog(true);
    AppsFlyerRoi360Bootstrap::Instance()->Initialize();
    AppsFlyerRoi360Bootstrap::Instance()->Initialize();
    Step(2);
    BetterDebug::SetCanLog(false);
    EXPECT_THAT(ReceiversOf("AppsflyerSuccess"), ElementsAre("app"));
    EXPECT_EQ(Journal("event", "af_conversion_data").at(0)["parameters"]["campaign"].AsString(), "");
    EXPECT_THAT(WholeLog() + *Device().files->Read(sandbox::Journal::kFile),
                testing::Not(testing::HasSubstr("s3cret")));

    RestartAndLoad();
    StartAnalytics();
    sandbox::Find<sandbox::JournalAttribution>(Device()).startResponse = {403, ""};
    AppsFlyerRoi360Bootstrap::Instance()->Initialize();
    Step(2);
    ExpectError("Status=403, Error=none");
    EXPECT_THAT(ReceiversOf("af_conversion_data"), SizeIs(4));
}

class RecordingTest : public monetization::MonetizationFixture {
protected:
    void StartSession(int session, int samplePercent, bool remoteSwitch = true) {
        Step();
        App().screenRecordConfigSo->SetData({1, 1, samplePercent, 30, 1});
        App().HasInitialized = true;
        data::CurrentProfile().TotalPlaySessions = session;
        Prefab("monetization/Services").Instantiate();
        monetization::SmartLookInit::Instance()->SetData(data::RemoteValue(remoteSwitch));
    }
};

TEST_F(RecordingTest, SamplesByAHashOfSixteenBitUnits) {
    // The identifier, and the least percent that takes it in.
    for (const auto& [id, percent] : {std::pair{"abc", 48}, {"wraps-to-negative", 17}, {"😀", 3}}) {
        EXPECT_TRUE(monetization::SmartLookInit::IsSampledUser(id, percent)) << id;
        EXPECT_FALSE(monetization::SmartLookInit::IsSampledUser(id, percent - 1)) << id;
    }
}

TEST_F(RecordingTest, AnIdlePlayerIsRecordedUntilTheWindowEnds) {
    StartSession(1, 0);
    monetization::SmartLookInit::TrackEvent("early", {{"wave", "1"}});
    Wait(29);
    EXPECT_THAT(Journal("start", ""), IsEmpty());
    Wait(2);
    EXPECT_THAT(Journal("start", ""), SizeIs(1));
    Wait(30);
    EXPECT_THAT(Journal("stop", ""), SizeIs(1));

    monetization::SmartLookInit::TrackEvent("late");
    EXPECT_THAT(Journal("event", "late"), IsEmpty());
    EXPECT_EQ(Journal("event", "early").at(0)["parameters"]["properties"].AsString(), R"({"wave":"1"})");
}

TEST_F(RecordingTest, NothingIsRecordedInAnotherSessionOrWithTheSwitchOff) {
    for (const auto& [session, remoteSwitch] : {std::pair{2, true}, {1, false}}) {
        RestartAndLoad();
        StartSession(session, 100, remoteSwitch);
        monetization::SmartLookInit::ReportRisk("lost_level_1");
        monetization::SmartLookInit::TrackEvent("lost_level_1");
        Step(2);
    }
    EXPECT_THAT(Journal("setup", ""), SizeIs(2));
    EXPECT_THAT(Journal("start", ""), IsEmpty());
    EXPECT_THAT(Journal("event", "lost_level_1"), IsEmpty());
}

TEST_F(RecordingTest, TheTunerRunsOnAndroidUntilTheGameQuits) {
    monetization::AndroidPerformanceTunerBootstrap::Initialize();
    EXPECT_FALSE(monetization::AndroidPerformanceTunerBootstrap::Tuner());
    Device().device->system = platform::OperatingSystem::Android;
    monetization::AndroidPerformanceTunerBootstrap::Initialize();
    monetization::AndroidPerformanceTunerBootstrap::Initialize();
    Restart();
    EXPECT_THAT(Journal("start", ""), SizeIs(1));
    EXPECT_THAT(Journal("stop", ""), SizeIs(1));
}

} // namespace
} // namespace analytics
