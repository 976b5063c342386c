#pragma once

#include "platform/Platform.h"

#include <string>

namespace platform {

struct DesktopOptions {
    std::string title = "Bastionfall";
    /// Empty: the user's XDG data folder.
    std::string dataFolder = {};
    /// The file of shipped settings; it may be missing.
    std::string defaultSettingsPath = {};
    /// 0: a portrait window that fits the display.
    int width = 0;
    int height = 0;
};

/// Opens the window, the sound device and the data folder. Throws StartupError if there is no display or no
/// OpenGL ES 3, if the folder cannot be written, or if another copy of the game is using it.
Platform MakeDesktopPlatform(const DesktopOptions& options);

/// Returns once the player has closed it.
void ShowErrorBox(const std::string& message);

} // namespace platform
