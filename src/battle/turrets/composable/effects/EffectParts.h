#pragma once

#include "battle/turrets/composable/WeaponContext.h"
#include "data/enums/EClipType.h"

namespace battle {

/// Ends a part's tweens at their rest pose, so that one punch after another never makes it drift, and gives it back.
Ref<Transform> Settled(Ref<Transform> part);
/// Gives an effect the pose of a fire point, when both exist.
void MoveOnto(Ref<SceneNode> effect, Ref<Transform> point);
/// The weapon keeps the sound, and silences it while the battle is paused.
void SetLoopSound(const WeaponContext& context, EClipType clip, bool isOn);
/// Deals the weapon's hit, unless the target is gone or dead by now. Answers whether it did.
bool Strike(const WeaponContext& context, Ref<IKillable> target);

} // namespace battle
