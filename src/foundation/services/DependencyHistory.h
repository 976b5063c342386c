#pragma once

#include <optional>
#include <stdexcept>
#include <typeindex>
#include <unordered_set>

namespace foundation {

/// Constructors ask for each other in a circle.
struct CircleDependencyException : std::runtime_error {
    CircleDependencyException(std::type_index first, std::type_index closing);
};

/// The types whose constructor arguments are being resolved, so that a circle ends in an error and not in endless
/// recursion.
class DependencyHistory {
public:
    void AddDependency(std::type_index type);
    void RemoveDependency(std::type_index type);
    /// Throws `CircleDependencyException` when the type is being created already.
    void CheckDependencyHistory(std::type_index type) const;

private:
    std::optional<std::type_index> _firstType;
    std::unordered_set<std::type_index> _dependencyTable;
};

} // namespace foundation
