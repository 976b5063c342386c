#pragma once

#include "foundation/services/ServiceBuilder.h"

namespace foundation {

/// Spare: the game builds a `ServiceCollection`. This builder spreads its work over frames, and runs the loading
/// methods one after another, the last registered first.
class ServiceCollectionEnumerator : public ServiceBuilder {
public:
    explicit ServiceCollectionEnumerator(std::string initMethodName);
    ServiceCollectionEnumerator(Service<ServiceProvider> serviceProvider, std::string initMethodName);

    /// The collection must outlive the task.
    engine::Task<> Build(Done onDone = {});
};

} // namespace foundation
