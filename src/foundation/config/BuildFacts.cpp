#include "foundation/config/BuildFacts.h"

#include "engine/Application.h"
#include "foundation/config/BuildConfig.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/Settings.h"

namespace foundation {

bool IsDevelopmentBuild() {
    return BuildConfig::Current().buildMode == BuildMode::Debug;
}

bool IsIPhone() {
    return Device().device->system == platform::OperatingSystem::Ios;
}

std::string PlatformName() {
    if (IsIPhone()) return "iPhone";
    return Device().device->system == platform::OperatingSystem::Android ? "Android" : "Desktop";
}

std::string Setting(const std::string& name) {
    return Device().settings->Get(name);
}

} // namespace foundation
