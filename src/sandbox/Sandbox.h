#pragma once

namespace platform {
struct Platform;
}

namespace sandbox {

/// Plugs a local stand-in for every outside service into the platform, so that the whole game works with no account
/// and no network. A test reaches one with `sandbox::As<FolderCloud>(platform.playServices)` to make it slow or
/// failing, and resets the platform's member to make it absent.
void Install(platform::Platform& platform);

} // namespace sandbox
