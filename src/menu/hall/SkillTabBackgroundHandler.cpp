#include "menu/hall/SkillTabBackgroundHandler.h"

#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace menu {

REGISTER_COMPONENT(SkillTabBackgroundHandler)

namespace {
constexpr float kLevelWithinPixels = 0.01f;
}

void SkillTabBackgroundHandler::SyncPosition(Vec3 target) {
    // Only y moves, and in the parent's space: the whole page may be sliding sideways meanwhile.
    const float y = content->Parent()->InverseTransformPoint(target).y;
    if (std::abs(content->LocalPosition().y - y) < kLevelWithinPixels) return;
    moveTween.Stop();
    moveTween = TweenUtils::DOLocalMoveY(content, y, UIMotion::MoveDuration(),
                                         {.ease = Ease::OutQuart, .useUnscaledTime = true});
}

} // namespace menu
