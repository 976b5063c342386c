#pragma once

#include "platform/Pollable.h"

#include <chrono>
#include <memory>

namespace platform {

struct DeviceInfo;

/// Keeps the device's `networkReachable` up to date: true while a network interface other than the loopback is up and
/// has an address.
class NetworkWatch : public Pollable {
public:
    explicit NetworkWatch(std::shared_ptr<DeviceInfo> device);
    void Poll() override;

private:
    const std::shared_ptr<DeviceInfo> device;
    std::chrono::steady_clock::time_point nextLook;
};

} // namespace platform
