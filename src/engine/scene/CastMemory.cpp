/*
 * Numbers component classes and stores, per number, how many bytes lie between a component and the
 * result of its slow cast, or a mark for no result.
 */
#include "engine/scene/CastMemory.h"

namespace engine::detail {

int NextComponentKind() {
    static int count = 0;
    return count++;
}

void CastMemory::Learn(void* component, int kind, SlowCast slowCast) {
    if (size_t(kind) >= offsets.size()) offsets.resize(kind + 1, kUnknown);
    const auto* found = static_cast<std::byte*>(slowCast(component));
    offsets[kind] = found ? int(found - static_cast<std::byte*>(component)) : kUnrelated;
}

} // namespace engine::detail
