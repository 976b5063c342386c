#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// Lets an effect that is a child of a unit play where it went off, while the unit walks on or returns to its pool.
class LooseEffect {
public:
    /// Shows and detaches the effect, and recalls it after that many game seconds. `unit` owns this helper.
    void Release(Component& unit, Ref<SceneObject> effect, float seconds);
    /// Hides the effect and puts it back as it was.
    void Recall();

private:
    Ref<SceneObject> loose;
    Ref<SceneObject> home;
    Vec3 position{0};
    Quat rotation = kNoRotation;
    Vec3 scale{1};
    TaskHandle timer;
};

} // namespace battle
