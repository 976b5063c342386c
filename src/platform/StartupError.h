#pragma once

#include <stdexcept>

namespace platform {

/// The game cannot run on this device as it is. The message is plain enough to show to the player.
struct StartupError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

} // namespace platform
