#pragma once

#include "engine/scene/SceneObject.h"

namespace foundation::UiSafeDestroy {

/// Stops the object's tweens, hides it at once and destroys it a frame later. A missing one is ignored.
void DestroySceneObject(engine::Ref<engine::SceneObject> target);

} // namespace foundation::UiSafeDestroy
