#include "foundation/device/NetworkUtils.h"

#include "engine/Application.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

namespace foundation::NetworkUtils {

bool HasInternetConnection() {
    return engine::Device().device->networkReachable;
}

} // namespace foundation::NetworkUtils
