/*
 * A first-in, first-out queue that one call empties, running each action under a guard.
 */
#include "foundation/async/Dispatcher.h"

#include "engine/core/Log.h"

namespace foundation {

void Dispatcher::Add(std::function<void()> action) {
    actions.push_back(std::move(action));
}

void Dispatcher::Dispatch() {
    while (!actions.empty()) {
        // Taken out before it runs, since the action may itself call Add.
        const std::function<void()> action = std::move(actions.front());
        actions.pop_front();
        engine::RunGuarded({}, action);
    }
}

} // namespace foundation
