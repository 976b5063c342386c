#include "sandbox/StandIn.h"

#include <algorithm>

namespace sandbox {

void StandIn::Poll() {
    ++frame;
    // One at a time, because an answer may ask for more, stall the service or throw.
    while (!stalled) {
        const auto due = std::ranges::find_if(pending, [this](const Pending& p) { return p.dueFrame <= frame; });
        if (due == pending.end()) return;
        const auto answer = std::move(due->answer);
        pending.erase(due);
        answer();
    }
}

void StandIn::Later(std::function<void()> answer) {
    pending.push_back({frame + std::max(1, delayFrames), std::move(answer)});
}

} // namespace sandbox
