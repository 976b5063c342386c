#pragma once

#include <algorithm>
#include <climits>
#include <cstdint>

// For counts that come from saves or remote values, and so must not overflow.
namespace foundation {

constexpr int ClampToInt(int64_t value) {
    return static_cast<int>(std::clamp<int64_t>(value, INT_MIN, INT_MAX));
}

constexpr int SaturatingAdd(int a, int b) {
    return ClampToInt(int64_t{a} + b);
}

} // namespace foundation
