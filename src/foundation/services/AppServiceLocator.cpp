/*
 * Keeps one provider for static lookups; the constructor fills it when the container creates this
 * service.
 */
#include "foundation/services/AppServiceLocator.h"

#include "engine/core/RunState.h"

#include <stdexcept>

namespace foundation {
namespace {

engine::RunState<Service<IServiceProvider>> singletonProvider;

} // namespace

AppServiceLocator::AppServiceLocator(Service<IServiceProvider> provider) {
    SetSingletonProvider(std::move(provider));
}

Service<IServiceProvider> AppServiceLocator::SingletonProvider() {
    return *singletonProvider;
}

// The handle passed in may own nothing, so it is traded for one that shares ownership and keeps
// the provider alive. Null clears it.
void AppServiceLocator::SetSingletonProvider(Service<IServiceProvider> provider) {
    *singletonProvider = provider ? provider->shared_from_this() : nullptr;
}

void AppServiceLocator::ThrowMissing(std::type_index type) {
    throw std::logic_error("No singleton service is registered as " + FullTypeName(type));
}

} // namespace foundation
