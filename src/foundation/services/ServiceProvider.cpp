/*
 * Keeps services in hash tables keyed by exact type and answers requests from them. A lookup tries
 * the singletons first and then falls back to a factory, which runs anew for each request and
 * receives the provider itself, so it can ask for its own needs. A type found in neither table
 * gives an empty pointer.
 */
#include "foundation/services/ServiceProvider.h"

#include "foundation/Errors.h"

#include <cstdlib>
#include <cxxabi.h>

namespace foundation {

std::string FullTypeName(std::type_index type) {
    // `__cxa_demangle` allocates its result with `malloc`, so `std::free` must release it. It
    // returns null on failure, and the raw type name is used then.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                      std::free);
    return name ? name.get() : type.name();
}

bool ServiceLocator::Register(std::type_index type, Service<void> service) {
    return _serviceTable.try_emplace(type, std::move(service)).second;
}

Service<void> ServiceLocator::Resolve(std::type_index type) const {
    const auto found = _serviceTable.find(type);
    return found == _serviceTable.end() ? nullptr : found->second;
}

void ServiceLocator::ThrowDuplicateService(std::type_index type) {
    throw DuplicateKeyError("A service is already registered as " + FullTypeName(type));
}

Service<void> ServiceProvider::GetService(std::type_index type) {
    // A singleton entry that holds an empty pointer also falls through to the factories.
    if (auto singleton = _singletonLocator.Resolve(type)) return singleton;
    return GetTransientService(type);
}

Service<void> ServiceProvider::GetTransientService(std::type_index type) {
    const auto found = transientTable.find(type);
    return found == transientTable.end() ? nullptr : found->second(*this);
}

void ServiceProvider::SetSingletonService(std::type_index type, Service<void> service) {
    _singletonLocator.Register(type, std::move(service));
}

void ServiceProvider::SetTransientService(std::type_index type, ObjectFactory factory) {
    if (!transientTable.try_emplace(type, std::move(factory)).second) ServiceLocator::ThrowDuplicateService(type);
}

} // namespace foundation
