/*
 * Answers through Later with the device's UTC time in Unix seconds plus the offset, or with
 * nothing while `failing`.
 */
#include "sandbox/online/DeviceDate.h"

#include "engine/core/Time.h"

namespace sandbox {

void DeviceDate::Fetch(Callback onAnswer) {
    Later([this, onAnswer = std::move(onAnswer)] {
        if (failing) return onAnswer(std::nullopt);
        onAnswer(engine::Time::DeviceUtcNow().ToUnixSeconds() + offsetSeconds);
    });
}

} // namespace sandbox
