/*
 * Compares the particle count with the one stored a frame earlier and plays the clip once on a
 * rise, however many particles were added.
 */
#include "battle/damage/feedback/PlaySoundOnParticleEmission.h"

#include "app/sound/SoundManager.h"
#include "engine/core/Log.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(PlaySoundOnParticleEmission)

void PlaySoundOnParticleEmission::OnCreated() {
    targetParticleSystem = GetComponent<ParticleSystem>();
    if (!targetParticleSystem) Log::Error("No ParticleSystem on " + Owner()->Describe());
}

void PlaySoundOnParticleEmission::OnFrame() {
    if (!targetParticleSystem) return;
    const int count = targetParticleSystem->ParticleCount();
    // Only the net change counts: if three particles die and three are born between two frames,
    // nothing plays.
    if (count > previousParticleCount) app::PlaySfx(clip);
    previousParticleCount = count;
}

} // namespace battle
