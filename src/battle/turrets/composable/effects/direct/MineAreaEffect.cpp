/*
 * Shows a burning fuse with lights and beeps, then strikes all listed targets in one blast.
 * `FollowFuse` runs with and without targets and asks the fuse controller whether it is primed.
 * `Stop` ends the fuse show and resets it for the next round, and `Execute` calls it before the
 * blast.
 */
#include "battle/turrets/composable/effects/direct/MineAreaEffect.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "battle/turrets/composable/fire/FuseFireController.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kShortestBeepInterval = 0.01f;
}

REGISTER_COMPONENT(MineAreaEffect)

void MineAreaEffect::Bind(const WeaponContext&) {
    // A controller set in the fields wins over the one found here.
    if (!fuseController) fuseController = GetComponent<FuseFireController>();
}

void MineAreaEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    Stop(context);
    for (const Ref<IKillable>& target : targets.All)
        Strike(context, target);

    Ref<ParticleSystem> blast = explosionParticle;
    // The weapon's muzzle particle stands in when the mine has no explosion of its own.
    if (!blast && context.Weapon()) blast = context.Weapon()->MuzzleParticle();
    if (blast) blast->Play();
    TweenUtils::DOPunchScale(Settled(animationTarget), {0.3f, 0, 0}, 0.3f, {.ease = Ease::OutCubic});
    app::PlaySfx(EClipType::MinesExplode);
}

void MineAreaEffect::FollowFuse(const WeaponContext& context) {
    if (!fuseController || !fuseController->IsPrimed()) return Stop(context);
    isFusePresentationActive = true;
    if (Time::Now() < nextBeepTime) return;
    // The floor keeps a zero or negative interval from beeping on every call.
    nextBeepTime = Time::Now() + std::max(kShortestBeepInterval, beepInterval);
    Beep(context);
}

void MineAreaEffect::Beep(const WeaponContext& context) {
    const auto& lights = context.AtView(beepParticles).particleSystems;
    if (lights.empty()) return;
    // Takes the lights in turn: three of them play 0, 1, 2, 0. The empty check above also guards
    // this division.
    lights[nextBeepParticleIndex++ % lights.size()]->Play();
    app::PlaySfx(EClipType::MinesFuse);
}

void MineAreaEffect::Stop(const WeaponContext&) {
    // `FollowFuse` calls this over and over while the fuse is not primed, so only the first call
    // after a show does any work.
    if (!std::exchange(isFusePresentationActive, false)) return;
    // Lets the next fuse beep at once.
    nextBeepTime = 0;
    nextBeepParticleIndex = 0;
    // Goes through all groups, not just the one in view.
    for (const MineBeepParticleGroup& group : beepParticles) {
        for (const Ref<ParticleSystem>& light : group.particleSystems)
            light->Stop();
    }
}

} // namespace battle
