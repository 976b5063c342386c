#pragma once

#include "foundation/services/ServiceProvider.h"

namespace foundation {

/// Holds the application's service provider. It is the first service that the container creates, so it is filled
/// before any other service's constructor runs.
class AppServiceLocator {
public:
    using Dependencies = Inject<IServiceProvider>;
    explicit AppServiceLocator(Service<IServiceProvider> provider);

    /// Empty before the build.
    static Service<IServiceProvider> SingletonProvider();
    static void SetSingletonProvider(Service<IServiceProvider> provider);

    /// Empty before the build, and for a type that nobody registered.
    template <class T>
    static Service<T> Get() {
        const Service<IServiceProvider> provider = SingletonProvider();
        return provider ? provider->GetService<T>() : nullptr;
    }

    /// For a service that the caller cannot do without: its absence is an error that ends only the present callback.
    template <class T>
    static T& Require() {
        const Service<T> service = Get<T>();
        if (service.use_count() < 2) ThrowMissing(typeid(T)); // a transient would not outlive this call
        return *service;
    }

private:
    [[noreturn]] static void ThrowMissing(std::type_index type);
};

} // namespace foundation
