#include "sandbox/Sandbox.h"

#include "sandbox/Monetization.h"
#include "sandbox/online/DeviceDate.h"
#include "sandbox/online/FileNotifications.h"
#include "sandbox/online/FileRemoteValues.h"
#include "sandbox/online/FolderCloud.h"
#include "sandbox/online/FolderCloudValues.h"

namespace sandbox {
namespace {

void InstallOnlineServices(platform::Platform& platform) {
    const auto cloud = std::make_shared<CloudFolder>(platform);
    platform.date = Plug<DeviceDate>(platform);
    platform.playServices = Plug<FolderCloud>(platform, cloud);
    platform.cloudValues = Plug<FolderCloudValues>(platform, cloud);
    platform.remoteValues = Plug<FileRemoteValues>(platform, platform.files);
    platform.notifications = Plug<FileNotifications>(platform, platform.files);
}

} // namespace

void Install(platform::Platform& platform) {
    InstallOnlineServices(platform);
    InstallMonetization(platform);
}

} // namespace sandbox
