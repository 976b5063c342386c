#pragma once

#include "engine/scene/Transform.h"
#include "engine/tween/Ease.h"

/// Spare: a press pulse for code to play.
namespace foundation::ButtonAnimationController {

inline constexpr float SMALL_SCALE = 0.97f;
inline constexpr float NORMAL_SCALE = 1;

/// Ends once the target has shrunk; it then grows back by itself. The scales are absolute.
engine::Task<> ScaleAnimation(engine::Ref<engine::Transform> target, engine::Ease ease = engine::Ease::OutCubic);

} // namespace foundation::ButtonAnimationController
