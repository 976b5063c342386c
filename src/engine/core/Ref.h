#pragma once

#include "engine/core/Object.h"

#include <concepts>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine {

/// Thrown by using an empty reference, or one whose target has been destroyed.
class DeadReference : public std::logic_error {
public:
    using std::logic_error::logic_error;
};

namespace detail {
[[noreturn]] void ThrowDeadReference(const char* function, bool wasEverSet);

template <class T>
Life LifeOf(T* target) {
    if constexpr (std::is_convertible_v<T*, const Object*>) {
        return target ? static_cast<const Object*>(target)->GetLife() : Life{};
    } else {
        const auto* object = dynamic_cast<const Object*>(target);
        return object ? object->GetLife() : Life{};
    }
}
} // namespace detail

/// How one object holds another: weak, cheap, and false once its target is destroyed.
/// `T` may be only declared, and may be an interface that an `Object` implements.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* object) : target(object), life(detail::LifeOf(object)) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const std::shared_ptr<U>& object) : Ref(object.get()) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : target(other.Get()), life(other.GetLife()) {}

    explicit operator bool() const { return life.IsAlive(); }
    /// Null when there is no living target. Never keep the pointer.
    T* Get() const { return life.IsAlive() ? target : nullptr; }
    T* operator->() const {
        if (!life.IsAlive()) [[unlikely]]
            detail::ThrowDeadReference(__PRETTY_FUNCTION__, life.slot != 0);
        return target;
    }
    T& operator*() const { return *operator->(); }
    Life GetLife() const { return life; }

    /// The same target as another of its types; empty when it is not one.
    template <class U>
    Ref<U> As() const {
        return dynamic_cast<U*>(Get());
    }

    /// References are equal when they name the same lifetime, also after it has ended.
    template <class U>
    bool operator==(const Ref<U>& other) const {
        return life == other.GetLife();
    }
    /// A null pointer equals every reference without a living target.
    template <class U>
    bool operator==(U* other) const {
        return other ? life == detail::LifeOf(other) : !*this;
    }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    T* target = nullptr;
    Life life;
};

/// A reference field that a template may leave unbound.
template <class T>
class OptionalRef : public Ref<T> {
public:
    using Ref<T>::Ref;
    OptionalRef(const Ref<T>& other) : Ref<T>(other) {}
};

/// Wraps a callback so that it does nothing once its owner is gone.
template <class F>
auto WhileAlive(const Object* owner, F callback) {
    return [life = owner->GetLife(), callback = std::move(callback)](auto&&... args) mutable {
        if (life.IsAlive()) callback(std::forward<decltype(args)>(args)...);
    };
}

} // namespace engine
