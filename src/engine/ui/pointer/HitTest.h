#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// The interface objects under a screen point that take touches, topmost first.
std::vector<Ref<SceneObject>> HitTest(Vec2 screenPoint);

} // namespace engine
