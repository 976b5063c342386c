#include "foundation/services/DependencyHistory.h"

#include "foundation/services/ServiceProvider.h"

namespace foundation {

CircleDependencyException::CircleDependencyException(std::type_index first, std::type_index closing)
    : std::runtime_error("There are circle dependency reference between type " + FullTypeName(first) + " & " +
                         FullTypeName(closing)) {}

void DependencyHistory::AddDependency(std::type_index type) {
    if (!firstType) firstType = type;
    dependencyTable.insert(type);
}

void DependencyHistory::RemoveDependency(std::type_index type) {
    dependencyTable.erase(type);
    if (dependencyTable.size() != 1) return;
    // This may forget an outer service; a circle through that one is then found one level deeper.
    dependencyTable.clear();
    firstType.reset();
}

void DependencyHistory::CheckDependencyHistory(std::type_index type) const {
    if (dependencyTable.contains(type)) throw CircleDependencyException(*firstType, type);
}

} // namespace foundation
