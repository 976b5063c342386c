/*
 * Sets fire to what stands in a cone before the weapon. Each `Execute` collects the cone afresh,
 * strikes everyone in it and ignites the survivors, or stops the flame when the cone is empty.
 * `Tick` only keeps the flame on its fire point and the loop sound in step with it.
 */
#include "battle/turrets/composable/effects/direct/ConeIgniteEffect.h"

#include "battle/enemies/movement/IgniteStatus.h"
#include "battle/turrets/composable/effects/EffectParts.h"
#include "battle/turrets/weapons/WeaponRules.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {

void Ignite(const WeaponContext& context, Ref<IKillable> victim) {
    BurnStatusOf(*victim)->Apply(victim, context.IgniteDamage, context.IgniteDuration, context.CritChance,
                                 context.SourceClass(), context.DamageSource());
}

} // namespace

REGISTER_COMPONENT(ConeIgniteEffect)

void ConeIgniteEffect::Tick(const WeaponContext& context, const TargetSet&) {
    MoveOnto(flameVfx, context.AtView(firePoints.empty() ? coneOrigins : firePoints));
    // The sound follows the flame itself, so it stays off before the first `Execute` that finds a
    // victim.
    SetLoopSound(context, EClipType::FlameThrowerLoop, flameVfx && flameVfx->IsEmitting());
}

void ConeIgniteEffect::Execute(const WeaponContext& context, const TargetSet&) {
    CollectCone(context);
    if (coneTargets.empty()) return Stop(context);
    // A flame that already burns is not started over by the next hit.
    if (flameVfx && !flameVfx->IsEmitting()) flameVfx->Play();
    for (const Ref<Hurtbox>& hurtbox : coneTargets) {
        const Ref<IKillable> victim = hurtbox ? hurtbox->Killable() : Ref<IKillable>();
        // A victim killed by the hit is not set alight.
        if (Strike(context, victim) && IsLiving(victim)) Ignite(context, victim);
    }
}

void ConeIgniteEffect::CollectCone(const WeaponContext& context) {
    // Without cone origins of its own the effect measures from the weapon's origin.
    const Ref<Transform> origin = coneOrigins.empty() ? context.Origin : context.AtView(coneOrigins);
    HurtboxTargetScanner::CollectAround(origin->Position(), targetLayer, targetType, coneTargets, 0,
                                        context.AttackRange);
    std::erase_if(coneTargets, [&](const Ref<Hurtbox>& hurtbox) {
        // Height is dropped, so a victim above or below the nozzle is judged by its bearing alone.
        const Vec3 offset = WithY(hurtbox->GetTransform()->Position() - origin->Position(), 0);
        // The opening is shared between both sides: 90 keeps victims up to 45 degrees left or
        // right of forward.
        return Angle(offset, origin->Forward()) > coneAngle / 2;
    });
}

// A kill can end the battle and so stop the weapon in the middle of `Execute`: the list is left alone.
void ConeIgniteEffect::Stop(const WeaponContext& context) {
    if (flameVfx && flameVfx->IsEmitting()) flameVfx->Stop();
    SetLoopSound(context, EClipType::FlameThrowerLoop, false);
}

} // namespace battle
