#pragma once

namespace platform {

/// A service whose answers arrive later. It delivers them on the main thread, when it is polled once a frame.
class Pollable {
public:
    virtual ~Pollable() = default;
    virtual void Poll() = 0;
};

} // namespace platform
