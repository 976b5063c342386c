#pragma once

#include "engine/core/Waits.h"
#include "foundation/Prelude.h"

namespace features {

/// The season pass moves by hand, in real time; these are its curves, for `u` from 0 to 1.
namespace SeasonPassEasing {
float BackOut(float u, float overshoot);
float OutCubic(float u);
/// The sine of the real time at that many radians a second.
float Wave(float speed, float phase = 0);
/// How far a motion that began at that real time has come.
float ProgressSince(double startedAt, float duration);

/// Calls `step` once a frame with the share of the duration that has passed; the last call has exactly 1.
Task<> Animate(float duration, std::function<void(float)> step, float delay = 0);
void SetScale(Ref<SceneNode> node, float factor);
} // namespace SeasonPassEasing

} // namespace features
