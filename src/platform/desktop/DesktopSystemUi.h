#pragma once

#include "platform/SystemUi.h"

namespace platform {

/// A desktop has no share sheet or motor: sharing fills the clipboard and opens the picture in the user's viewer, and
/// nothing vibrates.
class DesktopSystemUi : public SystemUi {
public:
    bool OpenLink(const std::string& url) override;
    void Share(const ShareRequest& request) override;
    void Vibrate(HapticStrength) override {}
};

} // namespace platform
