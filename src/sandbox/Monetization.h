#pragma once

namespace platform {
struct Platform;
}

namespace sandbox {

/// The stores, the ad networks and the analytics services. A test finds the `Till` and the `AdPlayer` that they share
/// with `sandbox::Find`.
void InstallMonetization(platform::Platform& platform);

} // namespace sandbox
