/*
 * Shocks each listed target at once and keeps lightning on those it struck. `Execute` deals the
 * damage and lays beams, while `OnBeamEnded` and `Stop` take them away again. Each change to the
 * beams ends in `UpdatePresentation`, which shows the muzzle effect and the orb to match what is
 * left. The loop sound follows `Tick` and `Stop` instead.
 */
#include "battle/turrets/composable/effects/TeslaAreaEffect.h"

#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "engine/render/model/MeshRenderer.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kOrbSpin = -200;
} // namespace

REGISTER_COMPONENT(TeslaAreaEffect)

void TeslaAreaEffect::Execute(const WeaponContext& weaponContext, const TargetSet& targets) {
    if (!SpawnManager::Instance()) return;
    TweenUtils::DOShakePosition(Settled(weaponContext.AtView(orbTransforms)), 0.3f, Vec3(0, 0.05f, 0),
                                {.ease = Ease::InOutSine});
    if (weaponContext.Weapon()) weaponContext.Weapon()->HandleActionFeedback();
    // Walks `All` alone: a set made by `TargetSet::Single` leaves it empty, and then nobody is
    // hurt.
    for (const Ref<IKillable>& target : targets.All) {
        // A target that was already dead or inactive gets no beam.
        if (Strike(weaponContext, target)) LayBeam(target->GetTransform());
    }
    UpdatePresentation();
}

void TeslaAreaEffect::LayBeam(Ref<Transform> target) {
    TeslaProjectileData beam;
    beam.StartPosition = beamOrigin;
    beam.Parent = this;
    beam.Target = target;
    beam.color = beamColor;
    // The limit goes to the beam list, not to the damage: targets beyond it are still hurt.
    activeBeamTargets.Add(beam, context->ProjectileType, context->AttackRange, maxConcurrentBeams);
}

void TeslaAreaEffect::OnBeamEnded(Ref<Transform> target) {
    activeBeamTargets.Remove(target);
    UpdatePresentation();
}

void TeslaAreaEffect::Tick(const WeaponContext& weaponContext, const TargetSet&) {
    SetLoopSound(weaponContext, EClipType::TeslaFire, true);
}

void TeslaAreaEffect::Stop(const WeaponContext& weaponContext) {
    SetLoopSound(weaponContext, EClipType::TeslaFire, false);
    activeBeamTargets.Clear();
    UpdatePresentation();
}

void TeslaAreaEffect::UpdatePresentation() {
    // There is no context to read the weapon and the view from until `Bind` has run.
    if (!context) return;
    const Ref<BaseWeapon> weapon = context->Weapon();
    activeBeamTargets.Show(weapon ? weapon->MuzzleVfx() : Ref<SceneObject>(), context->AtView(orbObjects));
}

void TeslaAreaEffect::OnFrame() {
    if (!context) return;
    // Turns by frame time whether or not there are targets, so the orb spins between shots too.
    if (const Ref<Transform> orb = context->AtView(orbTransforms)) orb->Rotate({0, 0, kOrbSpin * Time::Delta()});
}

} // namespace battle
