#pragma once

#include <cstddef>

namespace engine {

inline constexpr size_t kUsualComponentBytes = 320;

/// Asks the processor for the first bytes of an object that a loop will soon come to: a large battle's objects lie
/// all over the heap, and outgrow the cache. Nothing is read, so the object may be smaller, or null.
inline void Prefetch(const void* object, size_t bytes = kUsualComponentBytes) {
    constexpr size_t kLineBytes = 64;
    if (!object) return;
    for (size_t offset = 0; offset < bytes; offset += kLineBytes)
        __builtin_prefetch(reinterpret_cast<const void*>(reinterpret_cast<size_t>(object) + offset));
}

} // namespace engine
