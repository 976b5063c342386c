#include "engine/particles/Particle.h"

#include "engine/core/Random.h"
#include "engine/particles/ParticleSettings.h"

#include <cmath>

namespace engine {
namespace {

constexpr int kSpeedSamples = 8;
constexpr float kSwayRate = 2.2f;

struct Launch {
    Vec3 position;
    Vec3 direction;
};

float Draw(Rng& rng, Vec2 range) {
    return LerpUnclamped(range.x, range.y, rng.Value());
}

/// A direction whose height lies between the two given.
Vec3 DrawDirection(Rng& rng, float lowest, float highest) {
    const float y = Draw(rng, {lowest, highest});
    const float turn = rng.Value() * 2 * kPi;
    const float across = std::sqrt(std::max(1 - y * y, 0.0f));
    return {across * std::cos(turn), y, across * std::sin(turn)};
}

Launch DrawLaunch(Rng& rng, const ParticleSettings& settings, bool flat) {
    const float radius = Draw(rng, settings.radius);
    const Vec3 axis = Normalized(settings.direction);
    if (settings.shape == EmitterShape::Box) {
        const Vec3 share{rng.Value(), rng.Value(), rng.Value()};
        return {(share - 0.5f) * settings.box, axis};
    }
    if (settings.shape == EmitterShape::Cone) {
        const Quat toAxis(kUp, axis);
        const Vec3 direction = DrawDirection(rng, std::cos(settings.angle * kDegToRad), 1);
        // A cone of no angle is a column, whose direction says nothing about the side to start on.
        const Vec3 side = settings.angle > 0 ? Normalized(WithY(direction, 0)) : DrawDirection(rng, 0, 0);
        return {toAxis * side * radius, toAxis * direction};
    }
    Vec3 direction = settings.shape == EmitterShape::Circle && !flat
                         ? DrawDirection(rng, 0, 0)
                         : DrawDirection(rng, settings.shape == EmitterShape::Dome ? 0.0f : -1.0f, 1);
    if (flat) direction = Normalized(Vec3(direction.x, direction.y, 0));
    return {direction * radius, direction};
}

float SpeedShare(const ParticleSettings& settings, float age, float lifetime) {
    const float curve = settings.speedOverLife ? settings.speedOverLife->Evaluate(age / lifetime) : 1;
    return curve * std::exp(-settings.drag * age);
}

/// How far a particle has come for each unit of its starting speed.
float Travel(const ParticleSettings& settings, float age, float lifetime) {
    if (!settings.speedOverLife) return settings.drag > 0 ? (1 - std::exp(-settings.drag * age)) / settings.drag : age;
    float sum = 0;
    for (int i = 0; i < kSpeedSamples; ++i)
        sum += SpeedShare(settings, age * (i + 0.5f) / kSpeedSamples, lifetime);
    return sum * age / kSpeedSamples;
}

Color DrawColor(Rng& rng, const ParticleSettings& settings, float life) {
    const std::vector<Color>& choices = settings.colors;
    Color color = choices.empty() ? Color::White() : choices[rng.Range(0, static_cast<int>(choices.size()))];
    if (const std::vector<Color>& ramp = settings.colorOverLife; !ramp.empty()) {
        const float place = life * static_cast<float>(ramp.size() - 1);
        const auto index = static_cast<size_t>(place);
        color = color * Lerp(ramp[index], ramp[std::min(index + 1, ramp.size() - 1)], place - index);
    }
    if (settings.fade.x > 0) color.a *= Clamp01(life / settings.fade.x);
    if (settings.fade.y > 0) color.a *= Clamp01((1 - life) / settings.fade.y);
    return color;
}

} // namespace

ParticlePose PoseOf(const Particle& particle, const ParticleSettings& settings, bool flat) {
    Rng rng(particle.seed);
    const float age = particle.age;
    const float life = Clamp01(age / particle.lifetime);
    const Launch launch = DrawLaunch(rng, settings, flat);
    const Vec3 velocity = launch.direction * Draw(rng, settings.speed);
    const float swayPhase = rng.Value() * 2 * kPi + age * kSwayRate;
    const float size =
        Draw(rng, settings.startSize) * (settings.sizeOverLife ? settings.sizeOverLife->Evaluate(life) : 1);
    const float startRoll = Draw(rng, settings.roll);

    ParticlePose pose;
    pose.position = launch.position + velocity * Travel(settings, age, particle.lifetime) +
                    Vec3(std::sin(swayPhase), 0, std::cos(swayPhase * 0.7f)) * settings.sway;
    pose.velocity = velocity * SpeedShare(settings, age, particle.lifetime);
    pose.drop = settings.gravity * age * age / 2;
    pose.dropSpeed = settings.gravity * age;
    pose.pull = settings.pullOverLife ? settings.pullOverLife->Evaluate(life) : life * life * life;
    pose.halfSize = Vec2(1, settings.elongation) * size / 2.0f;
    pose.roll = (startRoll + Draw(rng, settings.spin) * age) * kDegToRad;
    pose.color = DrawColor(rng, settings, life);
    return pose;
}

} // namespace engine
