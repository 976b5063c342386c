#pragma once

#include "engine/core/Math.h"

#include <cstdint>
#include <utility>
#include <vector>

namespace engine {

/// A seeded generator that gives the same numbers on every machine. Every draw consumes one value.
class Rng {
public:
    explicit Rng(uint64_t seed = 0) : state(seed) {}

    uint64_t NextBits();
    /// From `min` up to but not including `max`; `min` when the range is empty.
    int Range(int min, int max);
    /// From `min` to `max`, both included.
    float Range(float min, float max);
    /// From 0 to 1, both included.
    float Value();
    /// From 0 up to but not including 1.
    double NextDouble();

    template <class T>
    void Shuffle(std::vector<T>& items) {
        for (int i = int(items.size()) - 1; i > 0; --i)
            std::swap(items[i], items[Range(0, i + 1)]);
    }

private:
    uint64_t state;
};

/// The game's shared generator.
class Random {
public:
    static Rng& Shared();
    /// For looks only (particles, pitch), so that they never change what the shared one draws.
    static Rng& Cosmetic();
    static void Seed(uint64_t seed);

    static int Range(int min, int max) { return Shared().Range(min, max); }
    static float Range(float min, float max) { return Shared().Range(min, max); }
    static float Value() { return Shared().Value(); }
};

} // namespace engine
