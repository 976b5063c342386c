#pragma once

#include "engine/core/Event.h"

#include <map>
#include <stdexcept>
#include <typeindex>

namespace foundation {

/// A listener of another signature was added to an id.
struct ListenerException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A broadcast's arguments are not those of the id's listeners.
struct BroadcastException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Ordered lists of listeners by id, one signature to an id.
class Messenger {
public:
    struct Listener {
        std::type_index signature;
        engine::Ref<const engine::Object> owner;
        engine::detail::MethodKey method;
        /// Takes the broadcast's arguments as a tuple.
        std::function<void(const void*)> call;
    };

    void AddListener(int eventType, Listener handler);
    /// True when the id has listeners, even if this one is not among them. Throws `TypeError` for another signature.
    bool RemoveListener(int eventType, const Listener& handler);
    /// Calls the listeners that the id has now. An error in one ends the broadcast and reaches the caller.
    void Broadcast(int eventType, std::type_index signature, const void* arguments);
    void ClearListener(int eventType);
    void Cleanup();

private:
    /// Null when the id has no listener whose owner lives.
    std::vector<Listener>* ListenersOf(int eventType);

    std::map<int, std::vector<Listener>> eventTable;
};

} // namespace foundation
