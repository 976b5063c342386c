#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Image;
} // namespace engine

namespace battle {

/// Two clouds that cover the board as the battle opens, and then part.
class GameCloudHandlerUI : public SceneSingleton<GameCloudHandlerUI> {
public:
    void Init();

private:
    void Leave(Ref<Image> cloud, Vec2 destination);

    Ref<Image> leftCloud;
    Ref<Image> rightCloud;
    Vec2 leftDest{0};
    Vec2 rightDest{0};
    float startDelay = 0;
    float duration = UIMotion::MoveDuration();
    Ease ease = Ease::OutQuart;
    FIELDS(leftCloud, rightCloud, leftDest, rightDest, startDelay, duration, ease)
};

} // namespace battle
