#include "platform/desktop/DesktopDevice.h"

#include "platform/Files.h"
#include "platform/common/AsciiCase.h"
#include "platform/common/Cipher.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <ctime>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <sys/utsname.h>

namespace platform {
namespace {

constexpr int kIdBytes = 16;

bool IsDeviceId(std::string_view text) {
    return text.size() == 2 * kIdBytes && text.find_first_not_of("0123456789abcdefABCDEF") == std::string_view::npos;
}

std::string LoadOrCreateDeviceId(Files& files) {
    constexpr auto kFile = "device-id";
    if (const auto id = files.Read(kFile); id && IsDeviceId(*id)) return *id;
    std::string id;
    for (const unsigned char byte : SecureRandomBytes(kIdBytes))
        id += fmt::format("{:02x}", byte);
    files.Replace(kFile, id);
    return id;
}

std::string FirstSet(std::initializer_list<const char*> variables) {
    for (const char* name : variables) {
        const char* value = std::getenv(name);
        if (value && *value) return value;
    }
    return "";
}

/// As the system's own programs choose it: by a locale like "de_AT.UTF-8@euro", or a list like "de:en". SDL overlooks
/// some of the variables.
void ReadLocale(DeviceInfo& device) {
    std::string locale = FirstSet({"LC_ALL", "LC_MESSAGES", "LANG"});
    locale = locale.substr(0, locale.find_first_of(".@"));
    if (locale.empty() || locale == "C" || locale == "POSIX") return;
    const size_t country = locale.find('_');
    if (country != std::string::npos) device.localeCountry = AsciiUpper(locale.substr(country + 1));
    const std::string language = FirstSet({"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"});
    device.language = AsciiLower(language.substr(0, language.find_first_of("_.@:")));
}

void ReadTimeZone(DeviceInfo& device) {
    const std::time_t now = std::time(nullptr);
    if (std::tm local{}; localtime_r(&now, &local)) device.utcOffsetSeconds = static_cast<int>(local.tm_gmtoff);

    std::error_code ignored;
    const char* variable = std::getenv("TZ");
    std::string zone = variable ? variable : std::filesystem::read_symlink("/etc/localtime", ignored).string();
    constexpr std::string_view kFolder = "zoneinfo/";
    if (const auto at = zone.find(kFolder); at != std::string::npos) zone.erase(0, at + kFolder.size());
    if (zone.starts_with(':')) zone.erase(0, 1);
    if (!zone.empty()) device.timeZone = zone;
}

void ReadSystem(DeviceInfo& device) {
    if (utsname names{}; uname(&names) == 0) {
        device.systemName = fmt::format("{} {}", names.sysname, names.release);
        device.model = names.machine;
    }
    device.systemMemoryMb = SDL_GetSystemRAM();
    device.processorCount = SDL_GetCPUCount();
    int kilohertz = 0;
    std::ifstream("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq") >> kilohertz;
    device.processorFrequencyMhz = kilohertz / 1000;
}

void ReadGraphics(DeviceInfo& device) {
    constexpr int kLevelOfEs30 = 35;
    constexpr int kLevelOfEs31 = 45;
    if (const auto* name = glGetString(GL_RENDERER)) device.graphicsDeviceName = reinterpret_cast<const char*>(name);
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &device.maxTextureSize);
    int minorVersion = 0;
    glGetIntegerv(GL_MINOR_VERSION, &minorVersion);
    device.supportsComputeShaders = minorVersion >= 1;
    device.graphicsShaderLevel = minorVersion >= 1 ? kLevelOfEs31 : kLevelOfEs30;
}

} // namespace

DeviceInfo DescribeDesktop(Files& files) {
    DeviceInfo device;
    device.deviceId = LoadOrCreateDeviceId(files);
    ReadLocale(device);
    ReadTimeZone(device);
    ReadSystem(device);
    ReadGraphics(device);
    return device;
}

} // namespace platform
