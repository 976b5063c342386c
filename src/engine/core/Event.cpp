/*
 * Keeps an event's subscriptions in a shared list that each change replaces with an edited copy.
 * Raising holds on to the list it started with, so listeners may subscribe, unsubscribe or clear
 * the event meanwhile; such changes show from the next raise. Entries of dead owners are skipped
 * at once and dropped at the next change.
 */
#include "engine/core/Event.h"

#include <algorithm>

namespace engine::detail {

namespace {
using Listeners = std::vector<ListenerList::Listener>;

std::shared_ptr<Listeners> CopyLiving(const std::shared_ptr<const Listeners>& listeners) {
    auto copy = std::make_shared<Listeners>();
    if (!listeners) return copy;
    copy->reserve(listeners->size() + 1);
    for (const auto& listener : *listeners) {
        if (listener.owner) copy->push_back(listener);
    }
    return copy;
}
} // namespace

void ListenerList::Add(const Object* owner, MethodKey method, std::shared_ptr<void> callback) {
    auto copy = CopyLiving(listeners);
    copy->push_back({owner, method, std::move(callback)});
    listeners = std::move(copy);
}

void ListenerList::Remove(const Object* owner, MethodKey method) {
    auto copy = CopyLiving(listeners);
    const auto latest = std::find_if(copy->rbegin(), copy->rend(), [&](const Listener& listener) {
        return listener.owner == owner && listener.method == method;
    });
    // `base()` of a reverse iterator points one past its element, so stepping on first gives the
    // element itself: in A, B, A it erases the third.
    if (latest != copy->rend()) copy->erase(std::next(latest).base());
    listeners = std::move(copy);
}

void ListenerList::RemoveAll(const Object* owner) {
    auto copy = CopyLiving(listeners);
    std::erase_if(*copy, [&](const Listener& listener) { return listener.owner == owner; });
    listeners = std::move(copy);
}

bool ListenerList::IsEmpty() const {
    return !listeners || std::ranges::none_of(*listeners, [](const Listener& entry) { return bool(entry.owner); });
}

void ListenerList::Raise(void (*call)(void*, void*), void* context) const {
    const auto snapshot = listeners;
    if (!snapshot) return;
    for (const Listener& listener : *snapshot) {
        // Tested just before each call, since an earlier listener may have destroyed this owner.
        if (listener.owner) RunGuarded(listener.owner, [&] { call(listener.callback.get(), context); });
    }
}

} // namespace engine::detail
