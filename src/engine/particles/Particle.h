#pragma once

#include "engine/core/Color.h"
#include "engine/core/Math.h"

#include <cstdint>

namespace engine {

struct ParticleSettings;

/// All that is kept of a particle. Where it is follows from its seed and age, so only drawing pays for motion.
struct Particle {
    uint64_t seed = 0;
    float age = 0;
    float lifetime = 1;
    /// The emitter's world pose at its birth, for particles that stay behind.
    Vec3 origin{0};
    Quat rotation = kNoRotation;
};

/// A particle as it looks now.
struct ParticlePose {
    /// In the emitter's space, before gravity.
    Vec3 position;
    Vec3 velocity;
    /// How far it has fallen, and how fast it is falling.
    float drop;
    float dropSpeed;
    /// From 0 on its own path to 1 at the attractor.
    float pull;
    Vec2 halfSize;
    /// In radians.
    float roll;
    Color color;
};

/// `flat` keeps it in the x-y plane, for the interface.
ParticlePose PoseOf(const Particle& particle, const ParticleSettings& settings, bool flat);

} // namespace engine
