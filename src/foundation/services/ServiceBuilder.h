#pragma once

#include "foundation/services/DependencyHistory.h"
#include "foundation/services/ServiceType.h"

namespace foundation {

/// The registrations of a service container, and the steps that its two builders share.
///
/// A main type registered under several abstractions is one object, and its first registration wins: a later one's
/// object and loading method are dropped. Registering an abstraction twice throws `DuplicateKeyError`.
class ServiceBuilder {
public:
    /// A method of the service, or a function that takes the service.
    template <class T>
    using Loading = std::type_identity_t<std::function<engine::Task<>(T&)>>;
    using Done = std::function<void(Service<IServiceProvider>)>;

    /// An object that the build creates.
    template <class Abstraction, class Main = Abstraction>
    void AddSingleton(Loading<Main> loading = {}) {
        Add<Abstraction, Main>({ServiceType::Of<Main>(), nullptr, Erase<Main>(std::move(loading))});
    }
    /// An object that exists, under `Abstraction` or else under the type that it has at run time.
    template <class Abstraction = void, class Main>
    void AddSingleton(Service<Main> object, Loading<Main> loading = {}) {
        using Asked = std::conditional_t<std::is_void_v<Abstraction>, Main, Abstraction>;
        ServiceItem item{ServiceType::OfExisting<Main>(), object, Erase<Main>(std::move(loading))};
        if constexpr (std::is_void_v<Abstraction> && std::is_polymorphic_v<Main>) {
            if (Main* known = object.get())
                return AddWholeObject(std::move(item), typeid(*known), dynamic_cast<void*>(known));
        }
        Add<Asked, Main>(std::move(item));
    }
    template <class Abstraction = void, class Main>
    void AddSingleton(engine::Ref<Main> component, Loading<Main> loading = {}) {
        AddSingleton<Abstraction, Main>(AsService(component), std::move(loading));
    }

    /// A new object for every request. An error in making one is logged, and the answer is then empty.
    template <class Abstraction, class Main>
    void AddTransient() {
        AddTransient(typeid(Abstraction), ServiceType::Of<Main>(), Upcast<Abstraction, Main>);
    }
    /// The same from a function, whose errors reach the asker.
    template <class Abstraction, class Main>
    void AddTransient(std::function<Service<Main>(IServiceProvider&)> factoryMethod, bool isFillProperties) {
        ServiceType type = ServiceType::OfExisting<Main>();
        if (!isFillProperties) type.setProperties = nullptr;
        AddTransient(typeid(Abstraction), type, Upcast<Abstraction, Main>, std::move(factoryMethod));
    }

    const std::string& InitializeMethodName() const { return initMethodName; }

protected:
    struct ServiceItem {
        ServiceType type;
        Service<void> instance;
        std::function<engine::Task<>(void*)> loadingMethod;
        /// Set when the object was given as one of its bases, which is then all that `type` can inject and initialise.
        void* givenBase = nullptr;

        void* Subject() const { return givenBase ? givenBase : instance.get(); }
    };

    ServiceBuilder(Service<ServiceProvider> serviceProvider, std::string initMethodName);

    void CreateSingletons();
    void SetProperties(const ServiceItem& item);
    /// One task for each loading method, in registration order, not yet started.
    std::vector<engine::Task<>> LoadingTasks() const;
    void InitializeAndFinish(const Done& onDone);

    /// One for each main type, in registration order.
    std::vector<ServiceItem> items;

private:
    using Cast = Service<void> (*)(const Service<void>&);

    struct Registration {
        std::type_index abstraction;
        size_t item;
        Cast cast;
    };

    template <class Abstraction, class Main>
    static Service<void> Upcast(const Service<void>& object) {
        return Service<Abstraction>(std::static_pointer_cast<Main>(object));
    }
    template <class Main>
    static std::function<engine::Task<>(void*)> Erase(Loading<Main> loading) {
        if (!loading) return {};
        return [loading](void* object) { return loading(*static_cast<Main*>(object)); };
    }
    template <class Abstraction, class Main>
    void Add(ServiceItem item) {
        Add(typeid(Abstraction), std::move(item), Upcast<Abstraction, Main>);
    }

    void Add(std::type_index abstraction, ServiceItem item, Cast cast);
    void AddWholeObject(ServiceItem item, std::type_index runTimeType, void* wholeObject);
    void AddTransient(std::type_index abstraction, ServiceType type, Cast cast);
    void AddTransient(std::type_index abstraction, ServiceType type, Cast cast, ServiceProvider::ObjectFactory make);
    Service<void> ResolveService(std::type_index type);
    Service<void> ResolveSingletonService(const Registration& registration);
    Service<void> CreateInstance(const ServiceType& type, std::type_index abstraction);

    std::string initMethodName;
    Service<ServiceProvider> serviceProvider;
    std::vector<Registration> registrations;
    DependencyHistory dependencyHistory;
};

} // namespace foundation
