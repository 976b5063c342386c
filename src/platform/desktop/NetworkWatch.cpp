#include "platform/desktop/NetworkWatch.h"

#include "platform/DeviceInfo.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

namespace platform {
namespace {

constexpr std::chrono::seconds kPause{1};

bool IsPathOut(const ifaddrs& entry) {
    constexpr unsigned kWorking = IFF_UP | IFF_RUNNING;
    if (!entry.ifa_addr || (entry.ifa_flags & kWorking) != kWorking || (entry.ifa_flags & IFF_LOOPBACK)) return false;
    return entry.ifa_addr->sa_family == AF_INET || entry.ifa_addr->sa_family == AF_INET6;
}

/// True also when the system does not tell.
bool HasNetwork() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return true;
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> owner(first, freeifaddrs);
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
        if (IsPathOut(*entry)) return true;
    }
    return false;
}

} // namespace

NetworkWatch::NetworkWatch(std::shared_ptr<DeviceInfo> device) : device(std::move(device)) {
    Poll();
}

void NetworkWatch::Poll() {
    const auto now = std::chrono::steady_clock::now();
    if (now < nextLook) return;
    nextLook = now + kPause;
    device->networkReachable = HasNetwork();
}

} // namespace platform
