/*
 * Draws every number from one 64-bit step of the state, and keeps two separate generators, which
 * Seed restarts together.
 */
#include "engine/core/Random.h"

namespace engine {

namespace {
Rng shared;
Rng cosmetic;

} // namespace

// SplitMix64.
uint64_t Rng::NextBits() {
    uint64_t bits = state += 0x9e3779b97f4a7c15;
    bits = (bits ^ bits >> 30) * 0xbf58476d1ce4e5b9;
    bits = (bits ^ bits >> 27) * 0x94d049bb133111eb;
    return bits ^ bits >> 31;
}

int Rng::Range(int min, int max) {
    // Drawn before the check, so that an empty range uses up a value too.
    const uint64_t bits = NextBits();
    if (max <= min) return min;
    return int(min + int64_t(bits % uint64_t(int64_t(max) - min)));
}

float Rng::Range(float min, float max) {
    return LerpUnclamped(min, max, Value());
}

float Rng::Value() {
    // The top 24 bits fit a float exactly; dividing by the largest makes 1 reachable.
    constexpr uint32_t kLargest = (1 << 24) - 1;
    return float(NextBits() >> 40) / float(kLargest);
}

double Rng::NextDouble() {
    return double(NextBits() >> 11) * 0x1p-53;
}

Rng& Random::Shared() {
    return shared;
}

Rng& Random::Cosmetic() {
    return cosmetic;
}

void Random::Seed(uint64_t seed) {
    shared = Rng(seed);
    cosmetic = Rng(~seed);
}

} // namespace engine
