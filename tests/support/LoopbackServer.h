#pragma once

#include "platform/Platform.h"
#include "platform/Pollable.h"

#include <deque>
#include <httplib.h>
#include <mutex>
#include <thread>

namespace support {

/// A web server on this machine that gives scripted answers and keeps the requests it got.
class LoopbackServer {
public:
    struct Answer {
        int status = 200;
        std::string body = {};
        httplib::Headers headers = {};
        int delayMilliseconds = 0;
    };

    /// From now on the device's frames take a little real time, since the virtual clock would outrun any server.
    explicit LoopbackServer(platform::Platform& device) {
        device.pollables.push_back(std::make_shared<Pace>());
        const auto handle = [this](const auto& request, auto& response) { Handle(request, response); };
        server.Get(".*", handle).Post(".*", handle).set_keep_alive_max_count(1);
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running())
            std::this_thread::yield();
    }
    ~LoopbackServer() {
        server.stop();
        thread.join();
    }

    std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }
    /// Answers are given in the order queued; with none left, 404.
    void Queue(Answer answer) {
        const std::lock_guard lock(mutex);
        answers.push_back(std::move(answer));
    }
    std::vector<httplib::Request> Requests() const {
        const std::lock_guard lock(mutex);
        return requests;
    }
    /// Each request as "GET /path?query".
    std::vector<std::string> RequestLines() const {
        std::vector<std::string> lines;
        for (const auto& request : Requests())
            lines.push_back(request.method + " " + request.target);
        return lines;
    }

private:
    struct Pace : platform::Pollable {
        void Poll() override { std::this_thread::sleep_for(std::chrono::milliseconds(2)); }
    };

    void Handle(const httplib::Request& request, httplib::Response& response) {
        const Answer answer = Take(request);
        std::this_thread::sleep_for(std::chrono::milliseconds(answer.delayMilliseconds));
        response.status = answer.status;
        response.headers.insert(answer.headers.begin(), answer.headers.end());
        response.set_content(answer.body, "application/json");
    }
    Answer Take(const httplib::Request& request) {
        const std::lock_guard lock(mutex);
        requests.push_back(request);
        if (answers.empty()) return {404};
        const Answer answer = answers.front();
        answers.pop_front();
        return answer;
    }

    httplib::Server server;
    std::thread thread;
    int port = 0;
    mutable std::mutex mutex;
    std::deque<Answer> answers;
    std::vector<httplib::Request> requests;
};

} // namespace support
