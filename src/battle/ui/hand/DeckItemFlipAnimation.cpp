#include "battle/ui/hand/DeckItemFlipAnimation.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

const Vec3 kEdgeOnScale{0.08f, 1.04f, 1};

void ShowGroup(CanvasGroup& group, bool shown) {
    group.SetAlpha(shown ? 1.0f : 0.0f);
    group.SetBlocksRaycasts(shown);
}

} // namespace

REGISTER_COMPONENT(DeckItemFlipAnimation)

void DeckItemFlipAnimation::Flip(bool toView, std::function<void()> onTurned) {
    if (std::exchange(headingForView, toView) == toView) return;
    currentTween.Stop();
    currentTween = Sequence::Create(this, {.useUnscaledTime = true});
    currentTween.Chain(TweenUtils::DOScale(root, kEdgeOnScale, fadeDuration, {.ease = Ease::InCubic}));
    currentTween.ChainCallback([this, toView, onTurned = std::move(onTurned)] {
        ShowGroup(*viewCanvas, toView);
        ShowGroup(*infoCanvas, !toView);
        if (onTurned) onTurned();
    });
    currentTween.Chain(TweenUtils::DOScale(root, Vec3(1), flipDuration, {.ease = Ease::OutCubic}));
}

} // namespace battle
