#pragma once

#include <deque>
#include <functional>

namespace foundation {

/// Spare: a queue of actions that its holder runs once a frame. Main thread only.
class Dispatcher {
public:
    void Add(std::function<void()> action);
    /// Runs them in order, also those added meanwhile. An action that throws is logged and dropped.
    void Dispatch();

private:
    std::deque<std::function<void()>> actions;
};

} // namespace foundation
