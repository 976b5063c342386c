#include "foundation/events/Messenger.h"

#include "foundation/Errors.h"
#include "foundation/services/ServiceProvider.h"

#include <algorithm>
#include <fmt/format.h>

namespace foundation {

void Messenger::AddListener(int eventType, Listener handler) {
    const auto* listeners = ListenersOf(eventType);
    if (listeners && listeners->front().signature != handler.signature) {
        throw ListenerException(fmt::format("Attempting to add listener with inconsistent signature for event type {}. "
                                            "Current listeners have type {} and listener being added has type {}",
                                            eventType, FullTypeName(listeners->front().signature),
                                            FullTypeName(handler.signature)));
    }
    eventTable[eventType].push_back(std::move(handler));
}

bool Messenger::RemoveListener(int eventType, const Listener& handler) {
    auto* listeners = ListenersOf(eventType);
    if (!listeners) return false;
    if (listeners->front().signature != handler.signature)
        throw TypeError(fmt::format("The listeners of event type {} have another signature", eventType));

    const auto last = std::find_if(listeners->rbegin(), listeners->rend(), [&](const Listener& listener) {
        return listener.owner == handler.owner && listener.method == handler.method;
    });
    if (last != listeners->rend()) listeners->erase(std::next(last).base());
    return true;
}

void Messenger::Broadcast(int eventType, std::type_index signature, const void* arguments) {
    const auto* listeners = ListenersOf(eventType);
    if (!listeners) return;
    if (listeners->front().signature != signature) {
        throw BroadcastException(fmt::format(
            "Broadcasting message \"{}\" but listeners have a different signature than the broadcaster.", eventType));
    }
    const std::vector<Listener> snapshot = *listeners;
    for (const Listener& listener : snapshot) {
        if (listener.owner) listener.call(arguments);
    }
}

void Messenger::ClearListener(int eventType) {
    eventTable.erase(eventType);
}

void Messenger::Cleanup() {
    eventTable.clear();
}

std::vector<Messenger::Listener>* Messenger::ListenersOf(int eventType) {
    const auto entry = eventTable.find(eventType);
    if (entry == eventTable.end()) return nullptr;
    std::erase_if(entry->second, [](const Listener& listener) { return !listener.owner; });
    if (!entry->second.empty()) return &entry->second;
    eventTable.erase(entry);
    return nullptr;
}

} // namespace foundation
