#pragma once

#include "engine/tween/Tween.h"

/// Keeps the running tweens and steps them once a frame, in the order in which they were started.
namespace engine::TweenSystem {

/// Gives an empty handle when the target is gone already.
Tween Play(std::shared_ptr<Playback> playback);
/// A tween started during this call makes its first step in the next one.
void Update();
/// The live tweens whose target is the object, those inside sequences included.
std::vector<Tween> TweensOf(const Ref<Object>& target);
int LiveCount();

} // namespace engine::TweenSystem
