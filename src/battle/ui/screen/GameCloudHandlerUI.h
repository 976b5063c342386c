#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Graphic;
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
    /// Takes over from the loading view's veil, whose end would be a flash of white, and fades.
    Ref<Graphic> veil;
    Vec2 leftDest{0};
    Vec2 rightDest{0};
    float startDelay = 0;
    float duration = UIMotion::MoveDuration();
    Ease ease = Ease::OutQuart;
    FIELDS(leftCloud, rightCloud, veil, leftDest, rightDest, startDelay, duration, ease)
};

} // namespace battle
