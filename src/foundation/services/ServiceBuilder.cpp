/*
 * Collects registrations and offers the build steps that a derived builder calls in order: create
 * singletons, set properties, gather loading tasks, initialise. Items hold one object for each
 * main type, and registrations point to them by index, so several abstractions can share an
 * object. Creating a singleton first resolves its constructor parameters, recursively, whatever
 * the registration order. Transients skip all this and go to the provider as factories.
 */
#include "foundation/services/ServiceBuilder.h"

#include <algorithm>

namespace foundation {
namespace {

ServiceType::Resolver ResolverOf(IServiceProvider& provider) {
    return [&provider](std::type_index type) { return provider.GetService(type); };
}

Service<void> CreateTransient(const ServiceType& type, bool callsInitMethod, IServiceProvider& provider) {
    try {
        const auto resolve = ResolverOf(provider);
        const Service<void> object = type.construct(resolve);
        if (type.setProperties) type.setProperties(object.get(), resolve);
        // Among transients, only scene components get their init method called.
        if (callsInitMethod && type.isSceneComponent && type.initialize) type.initialize(object.get(), resolve);
        return object;
    } catch (const std::exception& error) {
        engine::Log::Error("Error in :" + FullTypeName(type.id) + ", by message: Exception in CreateInstance method, " +
                           error.what());
        return nullptr;
    }
}

} // namespace

// The provider itself becomes the first registration, so a constructor can ask for it like any
// other service.
ServiceBuilder::ServiceBuilder(Service<ServiceProvider> provider, std::string initMethodName)
    : initMethodName(std::move(initMethodName)), serviceProvider(std::move(provider)) {
    if (!serviceProvider) throw std::invalid_argument("Ther service provider is null");
    // Without a share in it: the provider owns the services, so one that owned the provider would never be freed.
    AddSingleton<IServiceProvider>(Service<ServiceProvider>(Service<void>(), serviceProvider.get()));
}

void ServiceBuilder::Add(std::type_index abstraction, ServiceItem item, Cast cast) {
    const auto sameType = [&](const ServiceItem& other) { return other.type.id == item.type.id; };
    // When nothing matches, the index equals the old size, which is where push_back then puts the
    // new item. With A and B stored, a second A gets index 0 and its item is dropped.
    const size_t index = std::ranges::find_if(items, sameType) - items.begin();
    if (index == items.size()) items.push_back(std::move(item));

    if (std::ranges::count(registrations, abstraction, &Registration::abstraction) > 0)
        ServiceLocator::ThrowDuplicateService(abstraction);
    registrations.push_back({abstraction, index, cast});
}

// Files the object under its run-time type. The new handle shares ownership but points to the
// whole object, whose address can differ from that of the base. The base pointer is saved first,
// because the functions in the item's type expect it.
void ServiceBuilder::AddWholeObject(ServiceItem item, std::type_index runTimeType, void* wholeObject) {
    item.type.id = runTimeType;
    item.givenBase = item.instance.get();
    item.instance = Service<void>(item.instance, wholeObject);
    Add(runTimeType, std::move(item), Upcast<void, void>);
}

void ServiceBuilder::AddTransient(std::type_index abstraction, ServiceType type, Cast cast) {
    // Worked out here so that the lambda copies a bool and does not capture the builder, which the
    // provider may outlive.
    const bool callsInitMethod = initMethodName == kInitMethodName;
    serviceProvider->SetTransientService(abstraction, [=](IServiceProvider& provider) {
        return cast(CreateTransient(type, callsInitMethod, provider));
    });
}

void ServiceBuilder::AddTransient(std::type_index abstraction, ServiceType type, Cast cast,
                                  ServiceProvider::ObjectFactory make) {
    serviceProvider->SetTransientService(abstraction, [=](IServiceProvider& provider) {
        const Service<void> object = make(provider);
        if (object && type.setProperties) type.setProperties(object.get(), ResolverOf(provider));
        return cast(object);
    });
}

void ServiceBuilder::CreateSingletons() {
    for (const Registration& registration : registrations)
        ResolveSingletonService(registration);
}

// Serves constructor parameters during the build. A singleton registration wins over a transient
// of the same abstraction, and is created now if it does not exist yet.
Service<void> ServiceBuilder::ResolveService(std::type_index type) {
    const auto found = std::ranges::find(registrations, type, &Registration::abstraction);
    return found != registrations.end() ? ResolveSingletonService(*found) : serviceProvider->GetTransientService(type);
}

Service<void> ServiceBuilder::ResolveSingletonService(const Registration& registration) {
    // This reference must survive the recursive creation below, so a constructor must not register
    // further services with this builder.
    ServiceItem& item = items[registration.item];
    if (!item.instance) item.instance = CreateInstance(item.type, registration.abstraction);
    const Service<void> service = registration.cast(item.instance);
    // Published at once, so constructors that run later can already get it from the provider.
    serviceProvider->SetSingletonService(registration.abstraction, service);
    return service;
}

Service<void> ServiceBuilder::CreateInstance(const ServiceType& type, std::type_index abstraction) {
    // An item with nothing to construct it was registered as an existing object, and only a null
    // one gets this far.
    if (!type.construct)
        throw std::invalid_argument("The object registered as " + FullTypeName(abstraction) + " is null");
    if (!type.hasConstructorParams) return type.construct({});

    // Both types are noted, since a parameter may name either. If A, registered as IA, needs IB,
    // and its B needs IA, the check finds IA in the table and throws instead of recursing.
    dependencyHistory.AddDependency(type.id);
    dependencyHistory.AddDependency(abstraction);
    const Service<void> instance = type.construct([this](std::type_index parameter) {
        dependencyHistory.CheckDependencyHistory(parameter);
        return ResolveService(parameter);
    });
    dependencyHistory.RemoveDependency(type.id);
    dependencyHistory.RemoveDependency(abstraction);
    return instance;
}

// Resolves through the provider, without the circle check, so two singletons may refer to each
// other by property once both are created.
void ServiceBuilder::SetProperties(const ServiceItem& item) {
    if (item.instance && item.type.setProperties) item.type.setProperties(item.Subject(), ResolverOf(*serviceProvider));
}

std::vector<engine::Task<>> ServiceBuilder::LoadingTasks() const {
    std::vector<engine::Task<>> tasks;
    for (const ServiceItem& item : items) {
        if (item.instance && item.loadingMethod) tasks.push_back(item.loadingMethod(item.Subject()));
    }
    return tasks;
}

// Any other method name skips the init calls, but the callback still receives the provider.
void ServiceBuilder::InitializeAndFinish(const Done& onDone) {
    if (initMethodName == kInitMethodName) {
        const auto resolve = ResolverOf(*serviceProvider);
        for (const ServiceItem& item : items) {
            if (item.instance && item.type.initialize) item.type.initialize(item.Subject(), resolve);
        }
    }
    if (onDone) onDone(serviceProvider);
}

} // namespace foundation
