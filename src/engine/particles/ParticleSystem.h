#pragma once

#include "engine/particles/Particle.h"
#include "engine/particles/ParticleSettings.h"
#include "engine/render/world/WorldRenderer.h"

namespace engine {

class DrawList;

/// Emits small pictures, in the world or (beside a `ParticleImage`) on a canvas. Its settings are plain fields, and
/// `color` tints every particle. Playing and stopping reach the systems on its children too.
class ParticleSystem : public WorldRenderer, public ParticleSettings {
public:
    /// Moves every playing system on by a frame; idle ones cost nothing.
    static void StepAll();

    /// Starts emitting anew and keeps the living particles. Does nothing on an inactive object.
    void Play(bool withChildren = true);
    /// Stops emitting and lets the living particles finish.
    void Stop(bool withChildren = true);
    void StopAndClear(bool withChildren = true);
    void Emit(int amount);

    bool IsEmitting() const { return emitting; }
    /// Emitting, or with particles still alive.
    bool IsPlaying(bool withChildren = true) const;
    int ParticleCount() const { return static_cast<int>(particles.size()); }
    /// From the start of a round until its last particle can end.
    float TotalSeconds() const { return delay + duration + std::max(lifetime.x, lifetime.y); }

    void Draw(WorldPass& pass) const override;
    /// Draws it in its own x-y plane, for a canvas.
    void PaintFlat(DrawList& list, const Color& tint) const;
    /// A canvas paints it, so cameras leave it out.
    void MoveToCanvas() { onCanvas = true; }
    void OnEnabled() override;
    void OnDisabled() override;

    /// Particles fly to it.
    OptionalRef<Transform> attractor;
    /// A particle's life ended: with an attractor, it has arrived.
    Event<> OnParticleEnded;
    /// Emission is over and the last particle has ended. Not raised by clearing or disabling.
    Event<> OnFinished;
    FIELDS_WITH_BASE(ParticleSettings, attractor)

protected:
    bool HasAnythingToDraw() const override { return !particles.empty() && !onCanvas; }

private:
    template <class Action>
    void ForFamily(bool withChildren, Action action);
    void Begin();
    void Wake();
    void Step(float seconds);
    void Advance(float seconds);
    int DueBy(double time) const;
    void AddParticle(float age);

    std::vector<Particle> particles;
    double elapsed = 0;
    int emitted = 0;
    bool emitting = false;
    bool awake = false;
    bool onCanvas = false;
};

} // namespace engine
