#pragma once

#include "platform/Platform.h"

#include <string>

namespace platform {

struct HeadlessOptions {
    /// Created if it is missing.
    std::string dataFolder = {};
    /// The file of shipped settings; it may be missing. The environment is not consulted.
    std::string defaultSettingsPath = {};
    int width = 540;
    int height = 960;
    /// Makes an offscreen OpenGL ES 3 context current.
    bool graphics = false;
    /// The device's language.
    std::string language = "en";
};

/// A device for tests and robots, the same on every machine: a HeadlessWindow, a SilentAudio, a RecordingSystemUi,
/// real HTTP, and real files that are not synced to disk. Throws StartupError as the desktop platform does.
Platform MakeHeadlessPlatform(const HeadlessOptions& options);

} // namespace platform
