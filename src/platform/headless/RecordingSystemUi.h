#pragma once

#include "platform/SystemUi.h"

#include <vector>

namespace platform {

struct Platform;

/// Shows nothing, and keeps what it was asked to show for a test to look at.
class RecordingSystemUi : public SystemUi {
public:
    /// The system interface of a headless platform.
    static RecordingSystemUi& Of(const Platform& platform);

    bool OpenLink(const std::string& url) override;
    void Share(const ShareRequest& request) override { shares.push_back(request); }
    void Vibrate(HapticStrength strength) override { vibrations.push_back(strength); }

    std::vector<std::string> links;
    std::vector<ShareRequest> shares;
    std::vector<HapticStrength> vibrations;
};

} // namespace platform
