#include "app/region/LocationManager.h"
#include "app/time/UtilsService.h"
#include "foundation/backend/HttpAPI.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Settings.h"
#include "support/EngineTest.h"
#include "support/LoopbackServer.h"

namespace app {
namespace {

using testing::ElementsAre;

class LookupServices : public support::EngineTest {
protected:
    LookupServices() { BetterDebug::SetCanLog(true); }

    void PointAtServer(const std::string& setting) { Device().settings->Set(setting, server.Url("")); }
    std::vector<std::string> LookUpCountry() {
        std::vector<std::string> answers;
        LocationManager::GetCountryFromIP([&](const std::string& country) { answers.push_back(country); });
        EXPECT_TRUE(WaitUntil([&] { return !answers.empty(); }));
        Step(2);
        return answers;
    }

    support::LoopbackServer server{Device()};
};

TEST_F(LookupServices, NothingIsSentWithoutAnAddress) {
    struct Wire : platform::Http {
        RequestId Send(platform::HttpRequest request, Callback) override { throw std::logic_error(request.url); }
        void Abort(RequestId) override {}
        void Poll() override {}
    };
    Device().http = std::make_shared<Wire>();
    Build("<Object><HttpAPI/></Object>");

    EXPECT_FALSE(Await(UtilsService::GetUtcTimeFromGoogle()));
    EXPECT_FALSE(Await(UtilsService::GetUtcTimeFromWorldTime()));
    EXPECT_FALSE(Await(UtilsService::GetDateTimeTessaly()));
    EXPECT_EQ(Await(UtilsService::Instance().GetServerTime()).code, foundation::APIResponse::kNoRequestMade);
    EXPECT_THAT(LookUpCountry(), ElementsAre("UNKNOWN"));
}

TEST_F(LookupServices, TheWorldTimeIsUtcAndEveryFaultGivesNothing) {
    PointAtServer("time.world_url");
    server.Queue({200, R"({"serverTime": "2024-06-10T08:13:20+02:00"})"});
    EXPECT_EQ(Await(UtilsService::GetUtcTimeFromWorldTime()), DateTime::Utc(2024, 6, 10, 6, 13, 20));
    EXPECT_THAT(server.RequestLines(), ElementsAre("GET /api/timezone/Etc/UTC"));

    const support::LoopbackServer::Answer faults[] = {
        {500, R"({"serverTime": "2024-06-10"})"}, {200, "{}"}, {200, "<html>"}, {200, R"({"serverTime": "soon"})"}};
    for (const auto& fault : faults) {
        server.Queue(fault);
        EXPECT_FALSE(Await(UtilsService::GetUtcTimeFromWorldTime())) << fault.body;
    }
}

TEST_F(LookupServices, TheTimeOfDayIsPutTogetherFromTwoAnswers) {
    PointAtServer("time.tessaly_url");
    const auto ask = [this](const char* day, const char* hour, int timeStatus = 200) {
        server.Queue({200, fmt::format(R"({{"ok":true,"result":{{"year":"2024","month":"6","day":"{}"}}}})", day)});
        server.Queue({timeStatus, fmt::format(R"({{"result":{{"houre":"{}","minute":"43","second":"05"}}}})", hour)});
        return Await(UtilsService::GetDateTimeTessaly());
    };
    EXPECT_EQ(ask("10", "9").value().ToString(), "2024-06-10T09:43:05");
    EXPECT_THAT(server.RequestLines(),
                ElementsAre("GET /timezone.php?action=date&zone=en", "GET /timezone.php?action=time&zone=en"));

    EXPECT_FALSE(ask("31", "9"));
    EXPECT_FALSE(ask("10", "nine"));
    EXPECT_FALSE(ask("10", "9", 503));
}

TEST_F(LookupServices, TheBackendTellsItsTime) {
    Device().settings->Set("backend.url", server.Url("/api/"));
    Build("<Object><HttpAPI/></Object>");
    server.Queue({200, R"({"code": 200, "_data": {"serverTime": "noon"}})"});
    EXPECT_EQ(Await(UtilsService::Instance().GetServerTime()).result.value().serverTime, "noon");
    EXPECT_THAT(server.RequestLines(), ElementsAre("GET /api/utils/getservertime"));
}

TEST_F(LookupServices, TheLastCountryFoundOutlastsFailedLookups) {
    PointAtServer("location.url");
    EXPECT_EQ(LocationManager::CurrentCountryCode(), "UNKNOWN");
    server.Queue({200, R"({"country": "Iran", "city": "Shiraz"})"});
    EXPECT_THAT(LookUpCountry(), ElementsAre("Iran"));
    EXPECT_THAT(server.RequestLines(), ElementsAre("GET /json/"));

    for (const char* body : {"<html>", R"({"status": "fail"})"}) {
        server.Queue({200, body});
        EXPECT_THAT(LookUpCountry(), ElementsAre("UNKNOWN"));
        ExpectError("Error parsing location: ");
    }
    server.Queue({429});
    EXPECT_THAT(LookUpCountry(), ElementsAre("UNKNOWN"));
    EXPECT_THAT(infos, testing::Contains(testing::HasSubstr("Failed to get location: ")));
    EXPECT_EQ(LocationManager::CurrentCountryCode(), "Iran");
}

} // namespace
} // namespace app
