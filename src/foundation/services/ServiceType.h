/*
 * Turns what a class declares at compile time into a `ServiceType`, a record of plain function
 * pointers that works without knowing the class. `OfExisting` fills in the identity, the property
 * step and the initialization step; `Of` starts from that and adds a way to construct the object.
 * Each step finds its needs by type through the `Resolver` it is given. The steps take `void*`, so
 * the object passed must be of the very type the record was made from.
 */
#pragma once

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "foundation/services/ServiceProvider.h"

#include <tuple>

namespace foundation {

inline constexpr std::string_view kInitMethodName = "Initialization";

/// What the container can do with a type, gathered at compile time from the declarations above.
struct ServiceType {
    using Resolver = std::function<Service<void>(std::type_index)>;

    std::type_index id;
    bool isSceneComponent = false;
    bool hasConstructorParams = false;
    // Stays null in a record from `OfExisting`. The two pointers below stay null when the class
    // declares no matching member, so test them before a call.
    Service<void> (*construct)(const Resolver&) = nullptr;
    void (*setProperties)(void* object, const Resolver&) = nullptr;
    void (*initialize)(void* object, const Resolver&) = nullptr;

    /// For an object that is given to the container, whose constructor is not its concern.
    template <class T>
    static ServiceType OfExisting();
    template <class T>
    static ServiceType Of();
};

/// Holds a component as a service. Its scene object decides how long it works.
template <class T>
Service<T> AsService(engine::Ref<T> component) {
    // Shares the ownership count of the component while pointing at it as a `T`, so no second
    // owner is created. The reference must not be empty, as it is dereferenced here.
    return {component->shared_from_this(), component.Get()};
}

namespace injection {

using Resolver = ServiceType::Resolver;

template <class T>
Service<T> Resolve(const Resolver& resolve) {
    // The cast from `void` is unchecked: the resolver must return a pointer that was stored as
    // exactly this `T`, not as a base or derived class.
    return std::static_pointer_cast<T>(resolve(typeid(T)));
}

template <class T, class... Needs>
Service<T> Construct(Inject<Needs...>, const Resolver& resolve) {
    std::tuple<Service<Needs>...> arguments{Resolve<Needs>(resolve)...}; // the braces fix the order
    return std::apply([](auto&... argument) { return std::make_shared<T>(std::move(argument)...); }, arguments);
}

template <class T>
void SetProperty(Service<T>& property, const Resolver& resolve) {
    // A need that nobody can fill leaves the property's present value alone.
    if (auto service = Resolve<T>(resolve)) property = std::move(service);
}

template <class T, auto... Members>
void SetProperties(T& object, InjectProperties<Members...>, const Resolver& resolve) {
    (SetProperty(object.*Members, resolve), ...);
}

template <class T, class Base, class Result, class... Params>
void Initialize(T& object, Result (Base::*method)(Params...), const Resolver& resolve) {
    // Decaying the parameter types lets a method take `const Service<T>&` as well as `Service<T>`.
    // Each parameter must be a smart pointer, because its `element_type` is what gets resolved.
    std::tuple<std::decay_t<Params>...> arguments{Resolve<typename std::decay_t<Params>::element_type>(resolve)...};
    const auto call = [&](auto&... argument) { return (object.*method)(argument...); };
    if constexpr (std::is_same_v<Result, engine::Task<>>) {
        engine::StartDetached(std::apply(call, arguments));
    } else {
        std::apply(call, arguments);
    }
}

} // namespace injection

template <class T>
ServiceType ServiceType::OfExisting() {
    ServiceType type{.id = typeid(T), .isSceneComponent = std::is_base_of_v<engine::Component, T>};
    if constexpr (requires { typename T::Properties; }) {
        type.setProperties = [](void* object, const Resolver& resolve) {
            injection::SetProperties(*static_cast<T*>(object), typename T::Properties(), resolve);
        };
    }
    if constexpr (requires { &T::Initialization; }) {
        type.initialize = [](void* object, const Resolver& resolve) {
            injection::Initialize(*static_cast<T*>(object), &T::Initialization, resolve);
        };
    }
    return type;
}

template <class T>
ServiceType ServiceType::Of() {
    ServiceType type = OfExisting<T>();
    // This test comes first, so a component is made by adding it to a new scene object even if it
    // declares `Dependencies`, and `hasConstructorParams` stays false for it.
    if constexpr (std::is_base_of_v<engine::Component, T>) {
        type.construct = [](const Resolver&) -> Service<void> {
            return AsService(engine::SceneObject::Create(engine::TypeName(typeid(T)))->template AddComponent<T>());
        };
    } else if constexpr (requires { typename T::Dependencies; }) {
        type.hasConstructorParams = true;
        type.construct = [](const Resolver& resolve) -> Service<void> {
            return injection::Construct<T>(typename T::Dependencies(), resolve);
        };
    } else {
        type.construct = [](const Resolver&) -> Service<void> { return std::make_shared<T>(); };
    }
    return type;
}

} // namespace foundation
