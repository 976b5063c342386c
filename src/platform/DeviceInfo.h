#pragma once

#include <string>

namespace platform {

enum class OperatingSystem { Desktop, Android, Ios };

/// Facts about the device, gathered at start. A number that the device does not report is 0, a text empty.
struct DeviceInfo {
    OperatingSystem system = OperatingSystem::Desktop;
    std::string systemName;
    std::string model;
    /// Stays the same from run to run.
    std::string deviceId;

    /// Lower case, as in "fa".
    std::string language = "en";
    /// The locale's, the mobile network's and the SIM card's country; upper case, as in "DE".
    std::string localeCountry;
    std::string networkCountry;
    std::string simCountry;
    /// As in "Europe/Berlin".
    std::string timeZone = "UTC";
    int utcOffsetSeconds = 0;
    bool networkReachable = true;

    int systemMemoryMb = 0;
    int processorCount = 0;
    int processorFrequencyMhz = 0;
    std::string graphicsDeviceName;
    int graphicsMemoryMb = 0;
    int graphicsShaderLevel = 0;
    int maxTextureSize = 0;
    bool supportsComputeShaders = false;
};

} // namespace platform
