#pragma once

#include "engine/core/Event.h"
#include "engine/core/Fields.h"

namespace foundation {

/// A value that tells its listeners whenever it is set, also to what it already was. They read `Value()`.
template <class T>
class Observer {
public:
    engine::Event<> onChange;

    Observer() = default;
    explicit Observer(T initial) : value(std::move(initial)) {}

    const T& Value() const { return value; }
    void SetValue(T newValue) {
        value = std::move(newValue);
        Invoke();
    }
    /// Notifies without a change.
    void Invoke() const { onChange(); }

private:
    T value = T();
    FIELDS(value)
};

} // namespace foundation
