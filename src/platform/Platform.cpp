#include "platform/Platform.h"

#include "platform/Pollable.h"

namespace platform {

void Platform::Poll() {
    // A copy, because an answer may plug in another service.
    const auto current = pollables;
    for (const auto& pollable : current)
        pollable->Poll();
}

} // namespace platform
