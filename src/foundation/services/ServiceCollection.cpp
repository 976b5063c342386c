/*
 * Builds the services in one task that creates them and fills their properties without a pause,
 * and can first suspend at the loading methods.
 */
#include "foundation/services/ServiceCollection.h"

namespace foundation {

ServiceCollection::ServiceCollection(std::string initMethodName, ExtraLoading extraLoading)
    : ServiceCollection(std::make_shared<ServiceProvider>(), std::move(initMethodName), std::move(extraLoading)) {}

ServiceCollection::ServiceCollection(Service<ServiceProvider> serviceProvider, std::string initMethodName,
                                     ExtraLoading extraLoading)
    : ServiceBuilder(std::move(serviceProvider), std::move(initMethodName)), extraLoading(std::move(extraLoading)) {}

engine::Task<> ServiceCollection::Build(Done onDone) {
    CreateSingletons();
    // A separate pass, so that a property can refer to a singleton registered later.
    for (const ServiceItem& item : items)
        SetProperties(item);
    co_await engine::WhenAll(LoadingTasks());
    // Begins after the services' loading methods have finished.
    if (extraLoading) co_await extraLoading();
    InitializeAndFinish(onDone);
}

} // namespace foundation
