#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class ParticleSystem;

/// Shows the particle system on its object as part of a canvas. It takes no touches.
class ParticleImage : public Graphic {
public:
    void OnBound() override;
    void Paint(DrawList& list, float alpha) override;

private:
    Ref<ParticleSystem> system;
};

} // namespace engine
