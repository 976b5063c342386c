#pragma once

#include "engine/core/Log.h"
#include "engine/core/Ref.h"

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

namespace detail {
using MethodKey = std::array<char, sizeof(void (Object::*)())>;

template <class Method>
MethodKey KeyOf(Method method) {
    MethodKey key{};
    static_assert(sizeof(method) == sizeof(key));
    std::memcpy(key.data(), &method, sizeof(key));
    return key;
}

/// The part of an event that does not depend on its arguments. The list is replaced, never edited, so raising needs
/// no copy of it.
class ListenerList {
public:
    struct Listener {
        Ref<const Object> owner;
        MethodKey method;
        std::shared_ptr<void> callback;
    };

    void Add(const Object* owner, MethodKey method, std::shared_ptr<void> callback);
    void Remove(const Object* owner, MethodKey method);
    void RemoveAll(const Object* owner);
    void Clear() { listeners.reset(); }
    bool IsEmpty() const;
    void Raise(void (*call)(void* callback, void* context), void* context) const;

private:
    std::shared_ptr<const std::vector<Listener>> listeners;
};
} // namespace detail

/// A list of listeners, raised over a snapshot in the order added. Each subscription ends with its owner, and an
/// error in one listener does not reach the next or the raiser. A listener may take the arguments or none.
template <class... Args>
class Event {
public:
    /// `listener` is a method of the owner, or any callable.
    template <class Owner, class Listener>
    void Subscribe(Owner* owner, Listener listener) {
        if constexpr (std::is_member_function_pointer_v<Listener>) {
            Add(owner, detail::KeyOf(listener), std::bind_front(listener, owner));
        } else {
            Add(owner, {}, std::move(listener));
        }
    }
    /// Removes the latest subscription of that method.
    template <class Method>
    void Unsubscribe(const Object* owner, Method method) {
        list.Remove(owner, detail::KeyOf(method));
    }
    /// Removes every subscription of the owner.
    void Unsubscribe(const Object* owner) { list.RemoveAll(owner); }
    void Clear() { list.Clear(); }
    bool HasListeners() const { return !list.IsEmpty(); }

    void operator()(Args... args) const {
        auto call = [&](void* callback) { (*static_cast<Callback*>(callback))(args...); };
        list.Raise([](void* callback, void* context) { (*static_cast<decltype(call)*>(context))(callback); }, &call);
    }

private:
    using Callback = std::function<void(Args...)>;

    template <class F>
    void Add(const Object* owner, detail::MethodKey key, F listener) {
        if constexpr (std::is_invocable_v<F&, Args...>) {
            list.Add(owner, key, std::make_shared<Callback>(std::move(listener)));
        } else {
            Add(owner, key, Callback([listener = std::move(listener)](Args...) mutable { listener(); }));
        }
    }

    detail::ListenerList list;
};

} // namespace engine
