#include "foundation/services/DependencyHistory.h"

#include "foundation/services/ServiceProvider.h"

namespace foundation {

CircleDependencyException::CircleDependencyException(std::type_index first, std::type_index closing)
    : std::runtime_error("There are circle dependency reference between type " + FullTypeName(first) + " & " +
                         FullTypeName(closing)) {}

void DependencyHistory::AddDependency(std::type_index type) {
    if (!_firstType) _firstType = type;
    _dependencyTable.insert(type);
}

void DependencyHistory::RemoveDependency(std::type_index type) {
    _dependencyTable.erase(type);
    if (_dependencyTable.size() != 1) return;
    // This may forget an outer service; a circle through that one is then found one level deeper.
    _dependencyTable.clear();
    _firstType.reset();
}

void DependencyHistory::CheckDependencyHistory(std::type_index type) const {
    if (_dependencyTable.contains(type)) throw CircleDependencyException(*_firstType, type);
}

} // namespace foundation
