#pragma once

#include "engine/scene/SceneObject.h"

#include <limits>

namespace engine {

/// The interface objects under a screen point that take touches, topmost first. The search ends with the last wanted.
std::vector<Ref<SceneObject>> HitTest(Vec2 screenPoint, size_t wanted = std::numeric_limits<size_t>::max());

} // namespace engine
