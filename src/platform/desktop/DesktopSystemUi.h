#pragma once

#include "platform/SystemUi.h"

namespace platform {

/// A desktop has no share sheet, toast or motor: sharing fills the clipboard and opens the picture in the user's
/// viewer, a toast is a message box, and nothing vibrates.
class DesktopSystemUi : public SystemUi {
public:
    explicit DesktopSystemUi(std::string title) : title(std::move(title)) {}

    bool OpenLink(const std::string& url) override;
    void Share(const ShareRequest& request) override;
    void Vibrate(HapticStrength) override {}
    void ShowToast(const std::string& text) override;
    void SetClipboard(const std::string& text) override;
    std::string Clipboard() const override;

private:
    std::string title;
};

} // namespace platform
