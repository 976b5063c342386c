#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>

namespace foundation {

/// How a service is held. It is empty (false) when nobody registered the type.
template <class T>
using Service = std::shared_ptr<T>;

/// A service says what it needs in its own class:
///
///     class DragManager {
///     public:
///         using Dependencies = Inject<IDeckService, IDragService>;
///         DragManager(Service<IDeckService> deck, Service<IDragService> drag);
///         void Initialization(Service<IEvent> events);   // optional; after every service has loaded
///
///         Service<ICameraService> camera;
///         using Properties = InjectProperties<&DragManager::camera>;   // optional; after every constructor
///     };
///
/// What nobody registered arrives empty. An `Initialization` that returns a task is started and not awaited.
template <class... Abstractions>
struct Inject {};

template <auto... Members>
struct InjectProperties {};

/// The type's name with its namespaces.
std::string FullTypeName(std::type_index type);

/// Answers a request for a service by the exact type that it was registered under.
class IServiceProvider : public std::enable_shared_from_this<IServiceProvider> {
public:
    virtual ~IServiceProvider() = default;

    virtual Service<void> GetService(std::type_index type) = 0;

    template <class T>
    Service<T> GetService() {
        return std::static_pointer_cast<T>(GetService(typeid(T)));
    }
};

/// The table of singletons: one object for each abstraction.
class ServiceLocator {
public:
    /// The first object registered under a type stays; false when there was one.
    bool Register(std::type_index type, Service<void> service);
    Service<void> Resolve(std::type_index type) const;

    /// Throws `DuplicateKeyError` when the type is taken.
    template <class T>
    bool Register(Service<T> service) {
        if (!Register(typeid(T), std::move(service))) ThrowDuplicateService(typeid(T));
        return true;
    }

    template <class T>
    Service<T> Resolve() const {
        return std::static_pointer_cast<T>(Resolve(typeid(T)));
    }

    [[noreturn]] static void ThrowDuplicateService(std::type_index type);

private:
    std::unordered_map<std::type_index, Service<void>> _serviceTable;
};

/// The application's services after the build: singletons first, then factories that make a new object for every
/// request. Create it with `std::make_shared`.
class ServiceProvider : public IServiceProvider {
public:
    using ObjectFactory = std::function<Service<void>(IServiceProvider&)>;

    using IServiceProvider::GetService;
    Service<void> GetService(std::type_index type) override;
    Service<void> GetTransientService(std::type_index type);

    /// Has no effect when the type has its object already.
    void SetSingletonService(std::type_index type, Service<void> service);
    /// Throws `DuplicateKeyError` when the type has its factory already.
    void SetTransientService(std::type_index type, ObjectFactory factory);

private:
    ServiceLocator _singletonLocator;
    std::unordered_map<std::type_index, ObjectFactory> transientTable;
};

} // namespace foundation
