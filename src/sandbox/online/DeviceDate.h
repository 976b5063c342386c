#pragma once

#include "platform/DateSource.h"
#include "sandbox/StandIn.h"

namespace sandbox {

/// A time service that tells the device's own date.
class DeviceDate : public StandIn, public platform::DateSource {
public:
    /// Added to the answer, to stand for a device whose clock is wrong.
    std::int64_t offsetSeconds = 0;

    void Fetch(Callback onAnswer) override;
};

} // namespace sandbox
