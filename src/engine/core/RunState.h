#pragma once

namespace engine {

namespace detail {
void AtRunEnd(void (*reset)(void*), void* state);
/// Resets every `RunState` in use, latest first.
void EndRun();
} // namespace detail

/// Class-wide state that lasts as long as the engine: built on first use and dropped when the engine shuts down, so
/// that a test can restart the game inside one process. Declare it static or at namespace scope.
template <class T>
class RunState {
public:
    T& operator*() { return value ? *value : Create(); }
    T* operator->() { return &**this; }

private:
    T& Create() {
        value = new T();
        detail::AtRunEnd([](void* self) { static_cast<RunState*>(self)->Reset(); }, this);
        return *value;
    }
    void Reset() {
        T* old = value;
        value = nullptr;
        delete old;
    }

    T* value = nullptr;
};

} // namespace engine
