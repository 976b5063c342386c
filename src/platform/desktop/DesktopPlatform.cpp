#include "platform/desktop/DesktopPlatform.h"

#include "platform/StartupError.h"
#include "platform/common/CommonServices.h"
#include "platform/common/FolderFiles.h"
#include "platform/desktop/DesktopDevice.h"
#include "platform/desktop/DesktopSystemUi.h"
#include "platform/desktop/NetworkWatch.h"
#include "platform/desktop/SdlAudio.h"
#include "platform/desktop/SdlWindow.h"

#include <SDL2/SDL.h>
#include <cstdlib>

namespace platform {
namespace {

std::string UserDataFolder() {
    const char* dataHome = std::getenv("XDG_DATA_HOME");
    if (dataHome && *dataHome == '/') return std::string(dataHome) + "/bastionfall";
    const char* home = std::getenv("HOME");
    if (home && *home) return std::string(home) + "/.local/share/bastionfall";
    throw StartupError("There is no home folder to save in; name a folder with --data-dir.");
}

} // namespace

Platform MakeDesktopPlatform(const DesktopOptions& options) {
    const std::string folder = options.dataFolder.empty() ? UserDataFolder() : options.dataFolder;
    auto files = std::make_shared<FolderFiles>(folder, FolderFiles::Durability::Synced);
    Platform platform = MakeCommonServices(files, options.defaultSettingsPath, /*useEnvironment=*/true);
    platform.window = std::make_shared<SdlWindow>(options.title, PixelSize{options.width, options.height});
    platform.audio = std::make_shared<SdlAudio>();
    platform.system = std::make_shared<DesktopSystemUi>();
    platform.device = std::make_shared<DeviceInfo>(DescribeDesktop(*files));
    platform.pollables.push_back(std::make_shared<NetworkWatch>(platform.device));
    return platform;
}

void ShowErrorBox(const std::string& message) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, DesktopOptions().title.c_str(), message.c_str(), nullptr);
}

} // namespace platform
