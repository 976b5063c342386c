/*
 * Exercises the HTTP client against a loopback server that replies with queued answers. Most tests
 * await a single request through SendHttp; the last uses the callback interface directly to check
 * when answers are delivered.
 */
#include "engine/net/HttpTask.h"
#include "support/EngineTest.h"
#include "support/LoopbackServer.h"

namespace platform {
namespace {

using engine::SendHttp;

class HttpClient : public support::EngineTest {
protected:
    support::LoopbackServer server{Device()};
};

TEST_F(HttpClient, SendsHeadAndRangesAndReadsTheHeadersOfTheLastAnswer) {
    // The redirect is followed with HEAD again, and its "stale" date must not leak into the final
    // headers. Header lookup ignores case.
    server.Queue({302, "", {{"Location", "/moved"}, {"Date", "stale"}}});
    server.Queue({200, "unsent", {{"Date", "today"}}});
    const HttpResponse head = Await(SendHttp({.method = HttpMethod::Head, .url = server.Url("/")}));
    EXPECT_TRUE(head.Succeeded());
    EXPECT_EQ(head.Header("date"), "today");
    EXPECT_EQ(head.body, "");

    server.Queue({206, "0123456789"});
    // Both range ends are inclusive, so 2 to 4 yields three bytes.
    EXPECT_EQ(Await(SendHttp({.url = server.Url("/file"), .rangeStart = 2, .rangeEnd = 4})).body, "234");
    EXPECT_THAT(server.RequestLines(), testing::ElementsAre("HEAD /", "HEAD /moved", "GET /file"));
}

TEST_F(HttpClient, FailuresAreAnswers) {
    // Nothing is queued, so the server answers 404.
    const HttpResponse missing = Await(SendHttp({.url = server.Url("/")}));
    EXPECT_EQ(missing.status, 404);
    EXPECT_FALSE(missing.Succeeded());
    EXPECT_FALSE(Await(SendHttp({.url = "file:///etc/hostname"})).Succeeded());
    EXPECT_FALSE(Await(SendHttp({.url = server.Url("/"), .headers = {{"A", "b\r\nC: d"}}})).Succeeded());
    // Only the 404 request arrived: a header value containing a line break is refused before
    // anything is sent.
    EXPECT_EQ(server.Requests().size(), 1u);

    // A body of 17 MiB is over the size the client accepts, so the request fails despite status
    // 200.
    server.Queue({200, std::string(17 << 20, ' ')});
    EXPECT_FALSE(Await(SendHttp({.url = server.Url("/endless")})).Succeeded());

    server.Queue({.delayMilliseconds = 1500});
    EXPECT_TRUE(Await(SendHttp({.url = server.Url("/"), .timeoutSeconds = 0.05f})).timedOut);
}

TEST_F(HttpClient, AnAnswerMayAbortAnotherThatArrivedWithIt) {
    Http& http = *Device().http;
    Http::RequestId second = 0;
    int answers = 0;
    // Captures second by reference because its id is assigned only after this call. That works
    // since callbacks run in a later step, never inside Send, as the zero count below confirms.
    http.Send({.url = "refused"}, [&](const HttpResponse&) {
        ++answers;
        http.Abort(second);
    });
    second = http.Send({.url = "refused"}, [&](const HttpResponse&) { ++answers; });
    EXPECT_EQ(answers, 0);
    Step(2);
    // Both requests have failed by now, but the first callback aborts the second, whose callback
    // must then not run.
    EXPECT_EQ(answers, 1);
}

} // namespace
} // namespace platform
