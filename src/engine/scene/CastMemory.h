#pragma once

#include <cstddef>
#include <limits>
#include <vector>

namespace engine::detail {

/// Numbers the classes of components from 0, in the order in which each is first made.
int NextComponentKind();

/// Remembers, for each kind of component, where a cast to one type leads. A search asks this of every component that
/// it passes, and a `dynamic_cast` that fails compares the names of all the bases.
class CastMemory {
public:
    using SlowCast = void* (*)(void* component);

    void* Cast(void* component, int kind, SlowCast slowCast) {
        if (size_t(kind) >= offsets.size() || offsets[kind] == kUnknown) Learn(component, kind, slowCast);
        return offsets[kind] == kUnrelated ? nullptr : static_cast<std::byte*>(component) + offsets[kind];
    }

private:
    static constexpr int kUnknown = std::numeric_limits<int>::min();
    static constexpr int kUnrelated = kUnknown + 1;

    void Learn(void* component, int kind, SlowCast slowCast);

    std::vector<int> offsets;
};

} // namespace engine::detail
