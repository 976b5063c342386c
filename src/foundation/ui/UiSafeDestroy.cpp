/*
 * Retires a scene object in a fixed order: tweens, visibility, then destruction by a real-time
 * timer, which paused game time can't hold up.
 */
#include "foundation/ui/UiSafeDestroy.h"

#include "foundation/tween/TweenUtils.h"

namespace foundation::UiSafeDestroy {

using namespace engine;

void DestroySceneObject(Ref<SceneObject> target) {
    if (!target) return;
    TweenUtils::DOKill(target);
    target->SetActive(false);
    target->Start(After(0, [target] { target->Destroy(); }, Clock::Real));
}

} // namespace foundation::UiSafeDestroy
