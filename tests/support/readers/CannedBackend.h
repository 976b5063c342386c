#pragma once

#include "platform/Http.h"

#include <map>

namespace platform {
struct Platform;
}

namespace support {

/// A network on which every request succeeds at once, with the same body.
class CannedBackend : public platform::Http {
public:
    /// Makes it the device's network, and gives the game a backend address. Call it before the launch.
    static void Install(platform::Platform& device, std::string body);
    static CannedBackend& Of(const platform::Platform& device);

    RequestId Send(platform::HttpRequest request, Callback onAnswer) override;
    void Abort(RequestId id) override { waiting.erase(id); }
    void Poll() override;

    std::string body;

private:
    std::map<RequestId, Callback> waiting;
    RequestId lastId = 0;
};

} // namespace support
