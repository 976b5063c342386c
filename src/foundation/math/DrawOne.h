#pragma once

#include "engine/core/Random.h"

#include <vector>

namespace foundation {

/// One uniform draw from the shared generator. The list must not be empty.
template <class T>
T DrawOne(const std::vector<T>& items) {
    return items.at(static_cast<size_t>(engine::Random::Range(0, static_cast<int>(items.size()))));
}

} // namespace foundation
