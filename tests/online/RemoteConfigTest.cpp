/*
 * Checks how remote values travel from a published JSON file through the handler and the service
 * to a listener, which passes each one to its own holder. Every start-up builds a fresh listener,
 * handler and service, while the device keeps what an earlier run activated. The tests cover good,
 * missing and malformed values, failed and stalled fetches, and the later refresh in the menu.
 */
#include "data/remote/LocalDataExtensions.h"
#include "engine/assets/Content.h"
#include "engine/scene/Scenes.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/time/TrustedClock.h"
#include "online/remoteconfig/FirebaseRemoteConfigHandler.h"
#include "online/remoteconfig/RemoteConfigService.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "sandbox/online/FileRemoteValues.h"
#include "support/EngineTest.h"

namespace online {
namespace {

using sandbox::FileRemoteValues;

struct Speed {
    float normal = 1;
    FIELDS(normal)
};

// Stays empty until something is delivered, which lets a test tell "nothing arrived" from "a
// default arrived".
template <class T>
struct Holder : ILocalData<T> {
    void SetData(const T& data) override { delivered = data; }
    std::optional<T> delivered;
};

// Takes the place of the game. A full pull is counted and includes the live events; a call to
// FetchLiveEvents alone refreshes the campaigns without raising the count or touching the other
// holders.
struct Listener : Object, IRemoteDataListener {
    void FetchRemoteData(IRemoteConfigService& service) override {
        ++pulls;
        LocalDataExtensions::FetchGameSpeedData(speed, service);
        LocalDataExtensions::FetchSmartlookStateData(recording, service);
        FetchLiveEvents(service);
    }
    void FetchLiveEvents(IRemoteConfigService& service) override {
        LocalDataExtensions::FetchLiveOpsCampaignsData(campaigns, service);
    }

    int pulls = 0;
    Holder<Speed> speed;
    Holder<RemoteValue<bool>> recording;
    Holder<RemoteValue<std::string>> campaigns;
};

class RemoteConfig : public support::EngineTest {
protected:
    void Publish(const std::string& values) { Device().files->Replace(FileRemoteValues::kFileName, values); }
    FileRemoteValues& Remote() { return sandbox::As<FileRemoteValues>(Device().remoteValues); }

    // Waits until the handler is done, whether or not the fetch worked, and expects exactly one
    // full pull in either case. The new listener starts with empty holders, so it can be called
    // repeatedly within one test.
    void StartUp() {
        game = std::make_shared<Listener>();
        handler = std::make_shared<FirebaseRemoteConfigHandler>();
        service = std::make_shared<RemoteConfigService>(handler, game);
        service->Initialization();
        Await(handler->OnInitDoneAsync());
        EXPECT_TRUE(handler->IsReady());
        EXPECT_EQ(game->pulls, 1);
    }

    std::shared_ptr<Listener> game;
    std::shared_ptr<FirebaseRemoteConfigHandler> handler;
    std::shared_ptr<RemoteConfigService> service;
};

TEST_F(RemoteConfig, ValuesReachTheirHoldersAndTheCampaignsAreStored) {
    Publish(R"({"game_speed": {"normal": 1.5}, "smart_look_state": true, "liveops_campaigns": "[]"})");
    StartUp();
    EXPECT_EQ(game->speed.delivered.value().normal, 1.5f);
    EXPECT_TRUE(game->recording.delivered.value().Value());
    EXPECT_EQ(game->campaigns.delivered.value().Value(), "[]");
    EXPECT_EQ(Device().preferences->GetString("LiveOpsCampaigns"), "[]");
}

TEST_F(RemoteConfig, AMissingOrBadValueChangesNothingAndStopsNoOtherKey) {
    // Each row is the raw JSON put after "game_speed" and the error it should log. The first three
    // are JSON strings whose content is parsed in turn: an empty one is skipped silently, "null"
    // yields no object and "{cut" does not parse. The last is a real object with a field of the
    // wrong type.
    const std::pair<std::string, std::string> cases[] = {
        {R"("")", ""},
        {R"("null")", "could not be deserialized into Speed"},
        {R"("{cut")", "Failed to parse 'game_speed' as Speed"},
        {R"({"normal": "fast"})", "Failed to parse 'game_speed' as Speed"},
    };
    for (const auto& [value, error] : cases) {
        Publish(R"({"game_speed": )" + value + "}");
        StartUp();
        EXPECT_FALSE(game->speed.delivered) << value;
        // The keys missing from the file differ: the recording state is still delivered, as false,
        // while the campaigns are not delivered at all.
        EXPECT_FALSE(game->recording.delivered.value().Value());
        EXPECT_FALSE(game->campaigns.delivered);
        if (!error.empty()) ExpectError(error);
    }
}

TEST_F(RemoteConfig, AFailedFetchStillPullsWhatTheLastRunActivated) {
    Publish(R"({"game_speed": {"normal": 2}})");
    StartUp();
    // The 3 is published but cannot be fetched in the second run, so the 2 activated by the first
    // run is what gets pulled.
    Publish(R"({"game_speed": {"normal": 3}})");
    Restart();
    Remote().fetchFails = true;
    StartUp();
    ExpectError("FetchAsync failed");
    EXPECT_EQ(game->speed.delivered.value().normal, 2);
}

TEST_F(RemoteConfig, OnlyTheLiveEventsAreMadeUpForInTheMenu) {
    Publish(R"({"game_speed": {"normal": 2}, "liveops_campaigns": "[]"})");
    Remote().fetchFails = true;
    StartUp();
    ExpectError("FetchAsync failed");
    // Fetching works again from here, yet entering the menu alone brings nothing. The campaigns
    // arrive only once the trusted clock is online as well.
    Remote().fetchFails = false;
    Content::Provide("scenes/MainMenu.xml", "<Scene/>");
    Scenes::Load("MainMenu");
    Wait(1);
    EXPECT_FALSE(game->campaigns.delivered);

    TrustedClock::SetOnlineState(true);
    Wait(1);
    EXPECT_EQ(game->campaigns.delivered.value().Value(), "[]");
    EXPECT_FALSE(game->speed.delivered) << "the game's rules stay as they were at the start";
}

TEST_F(RemoteConfig, AStalledServiceIsGivenUpInRealTimeAndItsLateAnswerIsIgnored) {
    // With game time frozen, a timeout counted in scaled time would never end. The total of about
    // 15 seconds also shows that the later calls do not each add a wait of their own.
    Time::SetScale(0);
    Remote().stalled = true;
    StartUp();
    EXPECT_NEAR(Time::RealNow(), 15, 0.1);
    ExpectError("SetDefaultsAsync did not complete within 15 seconds.");
    // The held-back answer can now come through, and it must not cause a second pull.
    Remote().stalled = false;
    Wait(1);
    EXPECT_EQ(game->pulls, 1);
}

} // namespace
} // namespace online
