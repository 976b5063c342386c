/*
 * Plays one message as a sequence: grow, optional move, wait, shrink, then reset and hide.
 * UpdateView restarts it from the zero-scale pose and gives it to the caller.
 */
#include "app/dialogs/ToastView.h"

#include "app/sound/SoundManager.h"
#include "engine/ui/Text.h"
#include "foundation/graphics/ColorExtensions.h"
#include "foundation/tween/TweenUtils.h"

namespace app {

REGISTER_COMPONENT(ToastView)

void ToastView::InitView() {
    root->SetActive(false);
    text->SetText("?");
}

Sequence ToastView::UpdateView(const std::string& message, Color color, bool playSfx) {
    // Stopped before the reset, or the old sequence would go on moving and scaling the same root.
    currentSequence.Stop();
    root->SetActive(true);
    ResetPose();
    if (color == Color::Clear()) color = Color::White();
    text->SetColor(color);
    text->SetOutlineColor(ColorExtensions::OutlineFor(color));
    text->SetText(message);
    if (playSfx) PlaySfx(EClipType::Notif);

    currentSequence = Sequence::Create(this, {.useUnscaledTime = true});
    currentSequence.Chain(TweenUtils::DOScale(root, Vec3(1), scaleInDuration, {.ease = Ease::OutCubic}));
    // A zero duration or offset leaves out the move step, so the wait follows the growth at once.
    if (moveDuration > 0 && !Approximately(yOffset, 0)) {
        currentSequence.Chain(
            TweenUtils::DOLocalMoveY(root, defaultPosition.y + yOffset, moveDuration, {.ease = ease}));
    }
    return currentSequence.ChainDelay(idleDuration)
        .Chain(TweenUtils::DOScale(root, Vec3(0), scaleOutDuration, {.ease = Ease::InCubic}))
        .OnComplete([this] {
            ResetPose();
            root->SetActive(false);
        });
}

void ToastView::ResetPose() {
    root->SetLocalPosition(defaultPosition);
    root->SetLocalScale(Vec3(0));
}

} // namespace app
