#include "engine/particles/ParticleSystem.h"

#include "engine/core/Random.h"
#include "engine/core/RunState.h"
#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float kShortestSpan = 1e-3f;
constexpr int kPrewarmSteps = 20;

RunState<std::vector<Ref<ParticleSystem>>> awakeSystems;

/// Adds the particle's quad in the plane of `right` and `up`.
void AddParticleQuad(DrawList& list, const ParticleSettings& settings, const ParticlePose& pose, const Vec3& right,
                     const Vec3& up) {
    Vec2 top(std::sin(pose.roll), std::cos(pose.roll));
    if (settings.facing == ParticleFacing::Velocity) {
        const Vec2 heading = Normalized(Vec2(glm::dot(pose.velocity, right), glm::dot(pose.velocity, up)));
        if (heading != Vec2(0)) top = heading;
    }
    list.AddQuad(settings.sprite, pose.position, (right * top.y - up * top.x) * pose.halfSize.x,
                 (right * top.x + up * top.y) * pose.halfSize.y, pose.color);
}

} // namespace

REGISTER_COMPONENT(ParticleSystem)
REGISTER_ELEMENT(Particles, Transform, ParticleSystem)

template <class Action>
void ParticleSystem::ForFamily(bool withChildren, Action action) {
    if (!withChildren || Owner()->ChildCount() == 0) return action(*this);
    for (const Ref<ParticleSystem>& system : GetComponentsInChildren<ParticleSystem>(true))
        action(*system);
}

void ParticleSystem::StepAll() {
    std::vector<Ref<ParticleSystem>>& systems = *awakeSystems;
    // A listener may wake more systems; they start with the next frame.
    for (size_t i = 0, count = systems.size(); i < count; ++i) {
        if (ParticleSystem* system = systems[i].Get())
            system->Step(Time::Delta(system->unscaledTime ? Clock::Real : Clock::Game));
    }
    std::erase_if(systems, [](const Ref<ParticleSystem>& system) {
        if (system) system->awake = system->IsPlaying(false);
        return !system || !system->awake;
    });
}

void ParticleSystem::Play(bool withChildren) {
    ForFamily(withChildren, [](ParticleSystem& system) { system.Begin(); });
}

void ParticleSystem::Stop(bool withChildren) {
    ForFamily(withChildren, [](ParticleSystem& system) { system.emitting = false; });
}

void ParticleSystem::StopAndClear(bool withChildren) {
    ForFamily(withChildren, [](ParticleSystem& system) {
        system.emitting = false;
        system.particles.clear();
    });
}

void ParticleSystem::Emit(int amount) {
    if (!IsActive()) return;
    for (int i = 0; i < std::min(amount, maxParticles); ++i)
        AddParticle(0);
    Wake();
}

bool ParticleSystem::IsPlaying(bool withChildren) const {
    if (emitting || !particles.empty()) return true;
    return withChildren && std::ranges::any_of(GetComponentsInChildren<ParticleSystem>(),
                                               [](const auto& system) { return system->IsPlaying(false); });
}

void ParticleSystem::OnEnabled() {
    WorldRenderer::OnEnabled();
    if (playOnEnable) Begin();
}

void ParticleSystem::OnDisabled() {
    WorldRenderer::OnDisabled();
    StopAndClear(false);
}

void ParticleSystem::Begin() {
    if (!IsActive() || !IsEnabled() || (loop && emitting)) return;
    elapsed = -delay;
    emitted = 0;
    emitting = true;
    Wake();
    if (!loop || !prewarm) return;
    for (int i = 0; i < kPrewarmSteps; ++i)
        Advance(std::max(lifetime.x, lifetime.y) / kPrewarmSteps);
}

void ParticleSystem::Wake() {
    if (!std::exchange(awake, true)) awakeSystems->emplace_back(this);
}

void ParticleSystem::Step(float seconds) {
    if (!IsPlaying(false)) return;
    Advance(seconds * simulationSpeed);
    const size_t ended = std::erase_if(particles, [](const Particle& one) { return one.age >= one.lifetime; });
    const bool finished = !IsPlaying(false);
    for (size_t i = 0; i < ended; ++i)
        OnParticleEnded();
    if (finished) OnFinished();
}

void ParticleSystem::Advance(float seconds) {
    for (Particle& particle : particles)
        particle.age += seconds;
    if (!emitting) return;
    elapsed += seconds;
    if (elapsed < 0) return;

    const int due = DueBy(elapsed);
    const int fresh = std::min(due - emitted, maxParticles);
    // A steady stream is spread over the frame, so that it does not come out in clumps at a high game speed.
    for (int i = 0; i < fresh; ++i)
        AddParticle(burst > 0 ? 0 : seconds * static_cast<float>(i) / static_cast<float>(fresh));
    emitted = due;
    if (!loop && (elapsed >= duration || (count == 0 && rate == 0))) emitting = false;
}

int ParticleSystem::DueBy(double time) const {
    const double round = std::max(duration, kShortestSpan);
    const double rounds = loop ? time / round : std::min(time / round, 1.0);
    const double roundsBegun = loop ? std::floor(rounds) + 1 : 1;
    return TruncateToInt(burst * roundsBegun + std::ceil(count * rounds) + std::floor(rate * round * rounds));
}

void ParticleSystem::AddParticle(float age) {
    if (ParticleCount() >= maxParticles) return;
    Rng& rng = Random::Cosmetic();
    Particle particle{.seed = rng.NextBits(), .age = age};
    particle.lifetime = std::max(LerpUnclamped(lifetime.x, lifetime.y, rng.Value()), kShortestSpan);
    if (worldSpace) {
        particle.origin = GetTransform()->Position();
        particle.rotation = GetTransform()->Rotation();
    }
    particles.push_back(particle);
}

void ParticleSystem::Draw(WorldPass& pass) const {
    const Transform& emitter = *GetTransform();
    const Vec3 scale = emitter.WorldScale();
    const bool onGround = facing == ParticleFacing::Ground;
    const Vec3 right = onGround ? kRight : pass.GetView().right;
    const Vec3 up = onGround ? kForward : pass.GetView().up;
    DrawList& list = pass.Flat(Order(), additive);
    for (const Particle& particle : particles) {
        const Vec3 origin = worldSpace ? particle.origin : emitter.Position();
        const Quat rotation = worldSpace ? particle.rotation : emitter.Rotation();
        ParticlePose pose = PoseOf(particle, *this, false);
        pose.position = origin + rotation * (pose.position * scale) + kDown * pose.drop * scale.y;
        pose.velocity = rotation * pose.velocity + kDown * pose.dropSpeed;
        if (attractor) pose.position = glm::mix(pose.position, attractor->Position(), pose.pull);
        pose.halfSize *= scale.x;
        pose.color = pose.color * color;
        AddParticleQuad(list, *this, pose, right, up);
    }
}

void ParticleSystem::PaintFlat(DrawList& list, const Color& tint) const {
    if (particles.empty()) return;
    const Vec3 target = attractor ? GetTransform()->InverseTransformPoint(attractor->Position()) : Vec3(0);
    list.SetAdditive(additive);
    for (const Particle& particle : particles) {
        ParticlePose pose = PoseOf(particle, *this, true);
        pose.position += kDown * pose.drop;
        pose.velocity += kDown * pose.dropSpeed;
        if (attractor) pose.position = glm::mix(pose.position, target, pose.pull);
        pose.position.z = 0;
        pose.color = pose.color * color * tint;
        AddParticleQuad(list, *this, pose, kRight, kUp);
    }
    list.SetAdditive(false);
}

} // namespace engine
