#pragma once

#include "data/enums/EClipType.h"
#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// Plays a sound whenever the particle system on its object has more particles than a frame before.
class PlaySoundOnParticleEmission : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    EClipType clip = EClipType::None;
    FIELDS(clip)

    Ref<ParticleSystem> targetParticleSystem;
    int previousParticleCount = 0;
};

} // namespace battle
