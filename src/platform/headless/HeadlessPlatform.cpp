#include "platform/headless/HeadlessPlatform.h"

#include "platform/DeviceInfo.h"
#include "platform/common/CommonServices.h"
#include "platform/common/FolderFiles.h"
#include "platform/headless/HeadlessWindow.h"
#include "platform/headless/RecordingSystemUi.h"
#include "platform/headless/SilentAudio.h"

namespace platform {
namespace {

DeviceInfo GoodPhone(const std::string& language) {
    DeviceInfo device;
    device.systemName = "Headless";
    device.model = "Headless";
    device.deviceId = "0123456789abcdef0123456789abcdef";
    device.language = language;
    device.localeCountry = "US";
    device.systemMemoryMb = 8192;
    device.processorCount = 8;
    device.processorFrequencyMhz = 2800;
    device.graphicsDeviceName = "Offscreen";
    device.graphicsMemoryMb = 2048;
    device.graphicsShaderLevel = 45;
    device.maxTextureSize = 8192;
    device.supportsComputeShaders = true;
    return device;
}

} // namespace

Platform MakeHeadlessPlatform(const HeadlessOptions& options) {
    auto files = std::make_shared<FolderFiles>(options.dataFolder, FolderFiles::Durability::Cached);
    Platform platform = MakeCommonServices(files, options.defaultSettingsPath, /*useEnvironment=*/false);
    platform.window = std::make_shared<HeadlessWindow>(PixelSize{options.width, options.height}, options.graphics);
    platform.device = std::make_shared<DeviceInfo>(GoodPhone(options.language));
    platform.system = std::make_shared<RecordingSystemUi>();
    const auto audio = std::make_shared<SilentAudio>();
    platform.audio = audio;
    platform.pollables.push_back(audio);
    return platform;
}

} // namespace platform
