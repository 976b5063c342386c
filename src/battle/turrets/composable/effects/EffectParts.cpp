/*
 * Small steps that the attack effects share: settling a part before a new tween, placing an
 * effect, looping a sound and dealing a hit.
 */
#include "battle/turrets/composable/effects/EffectParts.h"

#include "battle/turrets/weapons/BaseWeapon.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

Ref<Transform> Settled(Ref<Transform> part) {
    if (part) TweenUtils::DOKill(part, true);
    return part;
}

void MoveOnto(Ref<SceneNode> effect, Ref<Transform> point) {
    if (!effect || !point) return;
    effect->GetTransform()->SetPosition(point->Position());
    effect->GetTransform()->SetRotation(point->Rotation());
}

void SetLoopSound(const WeaponContext& context, EClipType clip, bool isOn) {
    if (const Ref<BaseWeapon> weapon = context.Weapon()) weapon->HandleLoopSfx(clip, isOn);
}

// True says nothing of survival, as the hit may have killed the target. Callers that add a burn or
// a slow ask `IsLiving` afterwards.
bool Strike(const WeaponContext& context, Ref<IKillable> target) {
    if (!target || target->IsDead() || !target->GetTransform()->IsActive()) return false;
    target->TakeDamage(context.CreateDamage(target, target->GetTransform()->Position()));
    return true;
}

} // namespace battle
