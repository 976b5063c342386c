/*
 * Runs DefaultContentDownloader against an HTTP server on a thread of the same process and checks
 * what reaches the local file and which callback fires. The fixture serves one payload for every
 * path, lets a test bend each answer through tamper and notes the first byte that each GET asks
 * for. Both callbacks write into outcome, which NextOutcome polls while it steps the engine. The
 * server thread uses payload, tamper and firstAsked without a lock, so a test must touch them only
 * while no download is running.
 */
#include "foundation/download/DefaultContentDownloader.h"
#include "platform/Files.h"
#include "support/EngineTest.h"

#include <httplib.h>
#include <thread>

namespace foundation {
namespace {

constexpr const char* kLocalName = "DownloadContent/pack.bin";

class DownloadTest : public support::EngineTest {
protected:
    DownloadTest() {
        // The digits of successive integers have no short period, so bytes stored at a wrong
        // offset change the text and fail the comparison.
        for (int i = 0; payload.size() < 600'000; ++i)
            payload += std::to_string(i);
        server.Get("/.*", [this](const httplib::Request& request, httplib::Response& response) {
            response.set_content(payload, "application/bin");
            // httplib sends HEAD requests to this handler too, so the method is checked. at(0)
            // throws for a GET without a Range header.
            if (request.method == "GET") firstAsked.push_back(request.ranges.at(0).first);
            // Runs last so that it can override the status. httplib cuts the body by
            // request.ranges after the handler returns, which is why changing the request changes
            // the answer.
            if (tamper) tamper(const_cast<httplib::Request&>(request), response);
        });
        const int port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        // The port is known once bound, but the first request must wait until the server is
        // running.
        while (!server.is_running())
            std::this_thread::yield();

        url = fmt::format("http://127.0.0.1:{}/", port);
        downloader.Initialization(url, false);
        downloader.RegisterForCallbacks([this](auto&) { outcome = "complete"; }, [this](auto&) { outcome = "failed"; });
    }
    ~DownloadTest() override {
        // Ends listen_after_bind; without it the join would never return.
        server.stop();
        thread.join();
    }

    std::string Download(const std::string& name = "pack") {
        downloader.ForceDownload(name);
        return NextOutcome();
    }
    std::string NextOutcome() {
        // Allows at least 20 seconds, then returns an empty string, which matches no expected
        // outcome.
        for (int i = 0; i < 20'000 && outcome.empty(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Step();
        }
        // Empties outcome, so that the next call waits for a new result instead of returning this
        // one.
        return std::exchange(outcome, {});
    }
    platform::Files& Files() { return *Device().files; }

    std::string url;
    std::string payload;
    std::function<void(httplib::Request&, httplib::Response&)> tamper;
    std::vector<int64_t> firstAsked;
    httplib::Server server;
    std::thread thread;
    DefaultContentDownloader downloader{1};
    std::string outcome;
};

TEST_F(DownloadTest, ResumesAPartialFileAndMarksIt) {
    Files().Replace(kLocalName, payload.substr(0, 1000));
    EXPECT_EQ(downloader.GetDownloadProgress("pack"), -1);
    ASSERT_EQ(Download(), "complete");
    EXPECT_EQ(firstAsked.front(), 1000);
    EXPECT_TRUE(Files().Read(kLocalName) == payload);
    EXPECT_EQ(downloader.GetDownloadProgress("pack"), 1);

    // The file outlives its context: the next download completes without a GET.
    downloader.RemoveContext("pack");
    EXPECT_FALSE(downloader.IsContentExist("pack"));
    firstAsked.clear();
    EXPECT_EQ(Download(), "complete");
    EXPECT_TRUE(firstAsked.empty());
}

TEST_F(DownloadTest, AppendsOnlyTheBytesThatWereAskedFor) {
    const std::string partial = payload.substr(0, 1000);
    Files().Replace(kLocalName, partial);
    // The HEAD succeeds and the GET fails, so the failure comes only once the body is asked for.
    tamper = [](auto& request, auto& response) { response.status = request.method == "GET" ? 500 : 200; };
    EXPECT_EQ(Download(), "failed");
    tamper = [](auto& request, auto&) {
        // Bytes 0 to 99 arrive where those from 1000 on were asked for; appending them would
        // corrupt the partial file.
        if (request.method == "GET") request.ranges = {{0, 99}};
    };
    EXPECT_EQ(Download(), "failed");
    EXPECT_TRUE(Files().Read(kLocalName) == partial);
    EXPECT_FALSE(downloader.IsContentExist("pack"));

    // Without ranges the server sends the whole payload, which must replace the 1000 bytes and not
    // follow them.
    tamper = [](auto& request, auto&) { request.ranges.clear(); };
    EXPECT_EQ(Download(), "complete");
    EXPECT_TRUE(Files().Read(kLocalName) == payload);
}

TEST_F(DownloadTest, AListIsFetchedUnaskedWithinTheLimitAndAFailureWaitsForARefresh) {
    DefaultContentDownloader automatic(1, {"first", "second"});
    automatic.RegisterForCallbacks([this](auto& name) { outcome = name; }, [this](auto&) { outcome = "failed"; });
    tamper = [](auto&, auto& response) { response.status = 500; };
    automatic.Initialization(url, true);
    // The limit of 1 admits one of the two names; the second follows by itself once the first is
    // complete.
    EXPECT_EQ(automatic.DownloadTableCount(), 1);
    EXPECT_EQ(NextOutcome(), "failed");

    tamper = {};
    automatic.RefreshContentsDownloadState();
    EXPECT_EQ(NextOutcome(), "first");
    EXPECT_EQ(NextOutcome(), "second");
    EXPECT_EQ(automatic.DownloadTableCount(), 0);
}

TEST_F(DownloadTest, ALocalFileLongerThanTheServersStartsOver) {
    Files().Replace(kLocalName, payload + "stale");
    ASSERT_EQ(Download(), "complete");
    EXPECT_TRUE(Files().Read(kLocalName) == payload);
}

TEST_F(DownloadTest, RefusesNamesThatLeadOutOfItsFolder) {
    EXPECT_EQ(Download("../UserProfile"), "failed");
    // Here the name in the server's header leads into a folder. Both cases are refused before a
    // GET.
    tamper = [](auto&, auto& response) { response.set_header("Content-Disposition", "attachment; filename=a./b"); };
    EXPECT_EQ(Download(), "failed");
    EXPECT_TRUE(firstAsked.empty());
}

TEST_F(DownloadTest, AForcedStartBeyondTheLimitEvictsTheOldest) {
    tamper = [](auto&, auto& response) { response.status = 404; };
    for (const char* name : {"old", "middle", "fresh"})
        Download(name);
    // Of three failed downloads two entries remain: old is unknown again and reports -1, while
    // middle is still held at 0.
    EXPECT_EQ(downloader.DownloadTableCount(), 2);
    EXPECT_EQ(downloader.GetDownloadProgress("old"), -1);
    EXPECT_EQ(downloader.GetDownloadProgress("middle"), 0);
}

} // namespace
} // namespace foundation
