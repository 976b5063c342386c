/*
 * Keeps a stack of reset callbacks and runs it down at shutdown.
 */
#include "engine/core/RunState.h"

#include <utility>
#include <vector>

namespace engine::detail {

namespace {
std::vector<std::pair<void (*)(void*), void*>>& StatesInUse() {
    static std::vector<std::pair<void (*)(void*), void*>> states;
    return states;
}
} // namespace

void AtRunEnd(void (*reset)(void*), void* state) {
    StatesInUse().emplace_back(reset, state);
}

void EndRun() {
    auto& states = StatesInUse();
    // Each entry is popped before its reset runs, so a state that a reset builds anew is
    // registered and dropped as well.
    while (!states.empty()) {
        const auto [reset, state] = states.back();
        states.pop_back();
        reset(state);
    }
}

} // namespace engine::detail
