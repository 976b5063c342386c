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

constexpr void CountUp(int& counter, int amount = 1) {
    counter = SaturatingAdd(counter, amount);
}

/// Keeps a 64-bit count so far inside its range that a few such can be summed.
constexpr int64_t Summable(int64_t count) {
    constexpr int64_t kLimit = INT64_MAX / 4;
    return std::clamp(count, -kLimit, kLimit);
}

} // namespace foundation
