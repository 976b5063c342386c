#include "battle/ui/screen/GameCloudHandlerUI.h"

#include "engine/ui/Image.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(GameCloudHandlerUI)

void GameCloudHandlerUI::Init() {
    const TweenOptions motion{.ease = ease, .delay = startDelay, .useUnscaledTime = true};
    TweenUtils::DOLocalMove(leftCloud->GetTransform(), Vec3(leftDest, 0), duration, motion);
    TweenUtils::DOLocalMove(rightCloud->GetTransform(), Vec3(rightDest, 0), duration, motion);
}

} // namespace battle
