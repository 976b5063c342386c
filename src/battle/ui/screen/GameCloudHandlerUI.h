#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class CanvasGroup;
class Graphic;
class Image;
class Text;
} // namespace engine

namespace battle {

/// Two clouds that cover the board as the battle opens, and then part. Until then the chapter floats before them.
class GameCloudHandlerUI : public SceneSingleton<GameCloudHandlerUI> {
public:
    void Init();

    void OnFirstFrame() override;

private:
    void Leave(Ref<Image> cloud, Vec2 destination);

    Ref<Image> leftCloud;
    Ref<Image> rightCloud;
    /// Stands in for the loading view's veil in the frame before that, and fades after it: white would flash.
    Ref<Graphic> veil;
    Ref<CanvasGroup> chapterView;
    Ref<Image> chapterPicture;
    Ref<Text> chapterName;
    Vec2 leftDest{0};
    Vec2 rightDest{0};
    float startDelay = 0;
    float duration = UIMotion::MoveDuration();
    Ease ease = Ease::OutQuart;
    FIELDS(leftCloud, rightCloud, veil, chapterView, chapterPicture, chapterName, leftDest, rightDest, startDelay,
           duration, ease)
};

} // namespace battle
