#pragma once

#include <string>

namespace platform {

enum class HapticStrength { Light, Medium, Heavy };

/// What goes on the share sheet. Empty parts are left out.
struct ShareRequest {
    std::string filePath = {};
    std::string subject = {};
    std::string text = {};
    std::string link = {};
};

/// The device's own ways to reach the player, outside the game's window.
class SystemUi {
public:
    virtual ~SystemUi() = default;

    /// Hands a web, mail or store link to its app, never through a shell. False if it is refused.
    virtual bool OpenLink(const std::string& url) = 0;
    virtual void Share(const ShareRequest& request) = 0;
    virtual void Vibrate(HapticStrength strength) = 0;
};

/// Whether the link is of a kind that `SystemUi::OpenLink` passes on.
bool IsOpenableLink(const std::string& url);

} // namespace platform
