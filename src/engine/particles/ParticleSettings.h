#pragma once

#include "engine/core/Fields.h"
#include "engine/core/Time.h"
#include "engine/render/Sprite.h"
#include "engine/tween/Curve.h"

namespace engine {

/// Where particles start and which way they leave. `Sphere`, `Dome` (its upper half) and `Circle` (on the ground)
/// throw them outward; `Cone` and `Box` throw them along `direction`. In the interface every shape is flattened
/// onto the screen.
ENUM(EmitterShape, Sphere, Dome, Circle, Cone, Box)

/// `Velocity` points the picture's top the way the particle moves.
ENUM(ParticleFacing, Camera, Ground, Velocity)

/// How a particle system emits and how its particles move and look. A `Vec2` is a range to draw from, and a curve
/// runs over a particle's life from 0 to 1. Lengths are world units, or interface units on a canvas.
struct ParticleSettings {
    bool playOnEnable = true;
    bool loop = false;
    /// A looping system starts as if it had already run for a particle's life.
    bool prewarm = false;
    bool unscaledTime = false;
    /// How fast its time runs.
    float simulationSpeed = 1;
    float delay = 0;
    /// The length of one round of emission.
    float duration = 1;
    /// Emitted at the start of each round.
    int burst = 0;
    /// Emitted evenly over each round.
    int count = 0;
    /// Emitted each second.
    float rate = 0;
    int maxParticles = 200;

    EmitterShape shape = EmitterShape::Sphere;
    Vec2 radius{0};
    Vec3 box{1};
    Vec3 direction = kUp;
    /// Degrees from `direction` to the side of the cone.
    float angle = 20;
    /// Particles stay behind when the emitter moves on. Not in the interface.
    bool worldSpace = false;

    Vec2 lifetime{1};
    Vec2 speed{1};
    std::optional<Curve> speedOverLife;
    /// Slows particles by this share of their speed each second.
    float drag = 0;
    /// Downward acceleration.
    float gravity = 0;
    /// How far particles sway from their path.
    float sway = 0;
    /// How far a particle has been drawn to the attractor; it arrives as its life ends.
    std::optional<Curve> pullOverLife;

    Sprite sprite;
    ParticleFacing facing = ParticleFacing::Camera;
    Vec2 startSize{0.2f};
    /// Height against width.
    float elongation = 1;
    std::optional<Curve> sizeOverLife;
    /// Degrees, and degrees a second.
    Vec2 roll{0};
    Vec2 spin{0};
    /// Each particle takes one of these; white when there are none.
    std::vector<Color> colors;
    /// Multiplies it, with these colours spread evenly over its life.
    std::vector<Color> colorOverLife;
    /// The shares of its life over which it fades in, and out.
    Vec2 fade{0, 0.3f};

    FIELDS(playOnEnable, loop, prewarm, unscaledTime, simulationSpeed, delay, duration, burst, count, rate,
           maxParticles, shape, radius, box, direction, angle, worldSpace, lifetime, speed, speedOverLife, drag,
           gravity, sway, pullOverLife, sprite, facing, startSize, elongation, sizeOverLife, roll, spin, colors,
           colorOverLife, fade)
};

} // namespace engine
