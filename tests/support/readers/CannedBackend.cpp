/*
 * Answers each request with status 200 and one shared body, but holds the callbacks back until
 * `Poll`.
 */
#include "support/readers/CannedBackend.h"

#include "platform/Platform.h"
#include "platform/Settings.h"

namespace support {

void CannedBackend::Install(platform::Platform& device, std::string body) {
    const auto backend = std::make_shared<CannedBackend>();
    backend->body = std::move(body);
    device.http = backend;
    // The same object serves as network and pollable, so the device's polling delivers its
    // answers.
    device.pollables.push_back(backend);
    device.settings->Set("backend.url", "https://backend.invalid/");
}

CannedBackend& CannedBackend::Of(const platform::Platform& device) {
    return dynamic_cast<CannedBackend&>(*device.http);
}

platform::Http::RequestId CannedBackend::Send(platform::HttpRequest, Callback onAnswer) {
    waiting[++lastId] = std::move(onAnswer);
    return lastId;
}

void CannedBackend::Poll() {
    // A callback may send again. With 4 and 5 waiting, a request 6 sent meanwhile stays for the
    // next poll, so the loop ends. Each callback leaves the map before it runs.
    const RequestId newest = lastId;
    while (!waiting.empty() && waiting.begin()->first <= newest)
        waiting.extract(waiting.begin()).mapped()({.status = 200, .body = body});
}

} // namespace support
