#pragma once

#include "foundation/services/ServiceBuilder.h"

namespace foundation {

/// Where the application's services come into being: register them in order, then await `Build` once.
class ServiceCollection : public ServiceBuilder {
public:
    using ExtraLoading = std::function<engine::Task<>()>;

    /// Any name but "Initialization" finds no init method, and so turns that step off.
    explicit ServiceCollection(std::string initMethodName, ExtraLoading extraLoading = {});
    ServiceCollection(Service<ServiceProvider> serviceProvider, std::string initMethodName,
                      ExtraLoading extraLoading = {});

    /// Creates every singleton, fills their properties, awaits their loading methods side by side and then the extra
    /// one, calls their init methods and hands the provider over. The first error ends it. The collection must
    /// outlive the task.
    engine::Task<> Build(Done onDone = {});

private:
    ExtraLoading extraLoading;
};

} // namespace foundation
