#include "monetization/BuildFacts.h"

#include "app/config/BuildConfig.h"
#include "engine/Application.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/Settings.h"

namespace monetization {

bool IsDevelopmentBuild() {
    return app::BuildConfig::Current().buildMode == app::BuildMode::Debug;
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

} // namespace monetization
