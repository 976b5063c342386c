#include "app/time/TimeManager.h"
#include "foundation/backend/BackendUrl.h"
#include "foundation/backend/HttpAPI.h"
#include "foundation/encoding/Compression.h"
#include "foundation/logging/BetterDebug.h"
#include "online/backend/BackendServices.h"
#include "online/backend/NetworkManager.h"
#include "platform/DeviceInfo.h"
#include "platform/Preferences.h"
#include "platform/Settings.h"
#include "support/EngineTest.h"
#include "support/LoopbackServer.h"

namespace online {
namespace {

using namespace testing;
using support::LoopbackServer;

struct Score {
    int points = 0;
    FIELDS(points)
};

LoopbackServer::Answer Success(const std::string& data) {
    return {200, R"({"code":200,"error":null,"_data":)" + data + "}"};
}

LoopbackServer::Answer Token(const std::string& name, const std::string& expires = "2026-03-10T13:00:00Z") {
    return Success(fmt::format(R"({{"accountId":"0F8FAD5B-D9CB-469F-A165-70867728950E","accessToken":"secret-{0}",
        "refreshToken":"secret-refresh-{0}","accessExpiresAtUtc":"{1}","currentDateTime":"2026-03-10T15:00:00+01:00"}})",
                               name, expires));
}

class Backend : public support::EngineTest {
protected:
    Backend() {
        BetterDebug::SetCanLog(true);
        Device().settings->Set("backend.url", server.Url("/api/"));
        Device().settings->Set("backend.api_token", "secret-key");
        client = Build("<Object><HttpAPI/></Object>")->GetComponent<HttpAPI>();
        MakeFacade();
    }
    ~Backend() override {
        for (const auto* lines : {&infos, &warnings})
            EXPECT_THAT(*lines, Each(Not(HasSubstr("secret"))));
    }

    void MakeFacade() { network = Build("<Object><NetworkManager/></Object>")->GetComponent<NetworkManager>(); }
    httplib::Request LastRequest() const { return server.Requests().back(); }

    LoopbackServer server{Device()};
    engine::Ref<HttpAPI> client;
    engine::Ref<NetworkManager> network;
};

TEST(BackendUrls, PathsAndQueries) {
    EXPECT_EQ(BackendUrl::Resolve("https://a/api/", "/identity/device"), "https://a/api/identity/device");
    EXPECT_EQ(BackendUrl::Resolve("https://a/api/", "go?to=http://b"), "https://a/api/go?to=http://b");
    EXPECT_EQ(BackendUrl::BuildQuery("/p?x=1", Json::Parse(R"({"a b":["é&",2],"none":[]})")),
              "/p?x=1&a+b=%C3%A9%26&a+b=2");
    EXPECT_EQ(BackendUrl::BuildQuery("/p", {}), "/p");
    EXPECT_TRUE(BackendUrl::HaveSameOrigin("https://A.example?x", "https://a.example/api/"));
    for (const char* other : {"http://a.example/", "https://a.example.evil/", "https://a.example@evil/", "/api/"}) {
        EXPECT_FALSE(BackendUrl::HaveSameOrigin(other, "https://a.example/api/")) << other;
    }
}

TEST_F(Backend, EveryOutcomeBecomesAResponse) {
    struct Case {
        bool formatted;
        LoopbackServer::Answer answer;
        std::string expected;
    };
    const Case cases[] = {
        {true, {200, R"({"code":404,"error":"Not Found"})"}, "404=>Not Found"},
        {true, {200, "{}"}, "0=>"},
        {true, {401, R"({"code":200})"}, "401=>request failed"},
        {true, {200, "<html>"}, "-1=>request failed"},
        {true, {200, ""}, "-1=>request failed"},
        {true, {200, "null"}, "-1=>request failed"},
        {false, {201, "[1]"}, "201=>"},
        {false, {300, R"({"message":"choose","error":""})"}, "300=>choose"},
    };
    for (const Case& each : cases) {
        client->hasFormattedResponses = each.formatted;
        server.Queue(each.answer);
        EXPECT_EQ(Await(client->Get("x")).ErrorString(), each.expected) << each.answer.body;
    }
    client->apiBaseURL = "";
    EXPECT_EQ(Await(client->Get("x")).ErrorString(), "-100=>request failed");
    EXPECT_EQ(server.Requests().size(), std::size(cases));
}

TEST_F(Backend, CredentialsGoOnlyToTheBackendsOrigin) {
    LoopbackServer stranger(Device());
    client->userToken = "secret-user";
    server.Queue({307, "", {{"Location", stranger.Url("/redirected")}}});
    Await(client->Get(server.Url("/absolute")));
    EXPECT_EQ(LastRequest().get_header_value("api-token"), "secret-key");
    EXPECT_EQ(LastRequest().get_header_value("Authorization"), "Bearer secret-user");
    EXPECT_EQ(LastRequest().get_header_value("Content-Type"), "application/json");
    EXPECT_FALSE(LastRequest().has_header("system-token"));

    Await(client->Get(stranger.Url("/direct")));
    ASSERT_THAT(stranger.RequestLines(), ElementsAre("GET /direct"));
    EXPECT_FALSE(stranger.Requests()[0].has_header("api-token"));
    EXPECT_FALSE(stranger.Requests()[0].has_header("Authorization"));
}

TEST_F(Backend, CallbacksAreAnsweredOnce) {
    std::vector<int> codes;
    for (const LoopbackServer::Answer& answer : {Success("1"), {500}, {200, "<html>"}}) {
        const size_t before = codes.size();
        server.Queue(answer);
        client->PostWithCallback("x", Json::Parse(R"({"a":1})"), [&](const auto& got) { codes.push_back(got.code); });
        ASSERT_TRUE(WaitUntil([&] { return codes.size() > before; }));
    }
    Step(3);
    EXPECT_THAT(codes, ElementsAre(200, -1, -1));
    EXPECT_EQ(LastRequest().body, R"({"a":1})");
}

TEST_F(Backend, ATokenIsStoredReusedRefreshedAndReplaced) {
    server.Queue(Token("one"));
    EXPECT_TRUE(Await(network->Login()));
    EXPECT_EQ(LastRequest().body, fmt::format(R"({{"DeviceId":"{}","meta":null}})", Device().device->deviceId));
    EXPECT_NEAR((app::TimeManager::UtcNow() - DateTime::Utc(2026, 3, 10, 14)).TotalSeconds(), 0, 1);
    EXPECT_THAT(Device().protectedStorage->GetString("token_storage"), HasSubstr(R"("accountId":"0f8fad5b-)"));

    MakeFacade();
    EXPECT_TRUE(Await(network->Login()));

    Time::SetVirtualDate(DateTime::Utc(2026, 3, 10, 13));
    server.Queue({500});
    server.Queue(Token("two"));
    EXPECT_TRUE(Await(network->Login()));
    ExpectError("Refresh failed: request failed");
    EXPECT_THAT(server.RequestLines(),
                ElementsAre("POST /api/identity/device", "POST /api/identity/refresh", "POST /api/identity/device"));
    EXPECT_EQ(server.Requests()[1].body, R"({"refreshToken":"secret-refresh-one"})");

    server.Queue(Success("null"));
    EXPECT_FALSE(Await(network->LoginWithGoogle("secret-id")));
    ExpectError("Login failed");
    EXPECT_EQ(client->userToken, "secret-two");
}

TEST_F(Backend, APlainTokenRecordMovesToProtectedStorageAndAnUnreadableOneIsDeleted) {
    Device().preferences->SetString("token_storage", R"({"accessToken":"secret-old"})");
    MakeFacade();
    EXPECT_EQ(client->userToken, "secret-old");
    EXPECT_FALSE(Device().preferences->HasKey("token_storage"));

    Device().protectedStorage->SetString("token_storage", R"({"accessToken":"secret-cut)");
    MakeFacade();
    EXPECT_FALSE(Device().protectedStorage->HasKey("token_storage"));
}

TEST_F(Backend, OnlyA401IsRepeatedAndOnlyOnce) {
    LogPurchaseRequest purchase;
    purchase.purchaseAtUtc = DateTime::Utc(2026, 1, 2);
    for (const LoopbackServer::Answer& answer : {{401}, Token("new"), Success(R"({"purchaseId":"p1"})")}) {
        server.Queue(answer);
    }
    EXPECT_EQ(Await(network->LogPurchase(purchase)).value().purchaseId, "p1");
    EXPECT_EQ(LastRequest().target, "/api/shop/purchases");
    EXPECT_EQ(LastRequest().get_header_value("Authorization"), "Bearer secret-new");
    EXPECT_THAT(LastRequest().body, EndsWith(R"("purchaseAtUtc":"2026-01-02T00:00:00+00:00","ssSandbox":false})"));

    const std::vector<LoopbackServer::Answer> failures[] = {{{500}}, {{401}, {403}}, {{401}, Token("x"), {401}}};
    for (const auto& answers : failures) {
        const size_t before = server.Requests().size();
        for (const auto& answer : answers)
            server.Queue(answer);
        EXPECT_FALSE(Await(network->LogPurchase(purchase)));
        EXPECT_EQ(server.Requests().size() - before, answers.size());
    }
    ExpectError("Re-login failed! Aborting LogPurchase.");
    ExpectError("failed: request failed");
}

TEST_F(Backend, DocumentsTravelCompressedUnderTheirFullKey) {
    server.Queue(Success("{}"));
    EXPECT_TRUE(Await(network->Save("Best", Score{7}, "User")));
    const std::string stored = LastRequest().body;
    const std::string document = StringCompressionExtensions::CompressAndEncode(R"({"points":7})");
    EXPECT_EQ(stored, R"({"namespaces":[{"namespace":"User.Best","document":")" + document +
                          R"(","version":null,"progress":0,"hash":null,"updatedAtUtc":"0001-01-01T00:00:00"}]})");

    server.Queue(Success(stored));
    EXPECT_THAT(Await(network->Load<Score>("Best", "User")), Pointee(testing::Field(&Score::points, 7)));
    server.Queue(Success(stored));
    EXPECT_FALSE(Await(network->Load<Score>("Other", "User")));

    server.Queue(Success(fmt::format(
        R"({{"namespaces":[{{"namespace":"User.A","document":"{}"}},{{"namespace":"User.B","document":"!"}}]}})",
        document)));
    EXPECT_THAT(Await(network->LoadMany({"A", "B"}, "User")), Optional(ElementsAre(Pair("A", R"({"points":7})"))));
    EXPECT_EQ(LastRequest().target, "/api/player-progress/profile?namespaces=User.A&namespaces=User.B");
    ExpectError("Error decoding User.B");
}

TEST_F(Backend, DestroyingTheFacadeEndsAWaitingCallAsAFailure) {
    LoopbackServer::Answer late = Token("late");
    late.delayMilliseconds = 500;
    server.Queue(late);
    network->Owner()->Destroy();
    EXPECT_FALSE(Await(network->Login()));
    EXPECT_EQ(client->userToken, "");
}

} // namespace
} // namespace online
