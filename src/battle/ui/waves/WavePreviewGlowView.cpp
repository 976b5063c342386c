/*
 * Fades one image in and out, and keeps it disabled while it is hidden. Showing and hiding share a
 * single tween handle, so each call stops the fade before it and two fades never pull at the alpha
 * together. With no image set, nothing happens.
 */
#include "battle/ui/waves/WavePreviewGlowView.h"

#include "engine/ui/Image.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(WavePreviewGlowView)

void WavePreviewGlowView::OnBound() {
    if (!glowImage) glowImage = GetComponent<Image>();
}

void WavePreviewGlowView::InitView() {
    HideImmediate();
}

void WavePreviewGlowView::Show() {
    if (!glowImage) return;
    _fadeTween.Stop();
    glowImage->SetEnabled(true);
    _fadeTween =
        TweenUtils::DOFade(glowImage, visibleAlpha, fadeInDuration, {.ease = fadeInEase, .useUnscaledTime = true});
}

void WavePreviewGlowView::Hide() {
    // A disabled image has nothing to fade, so the hidden state is just set again.
    if (!glowImage || !glowImage->IsEnabled()) {
        HideImmediate();
        return;
    }
    _fadeTween.Stop();
    _fadeTween = TweenUtils::DOFade(glowImage, 0, fadeOutDuration, {.ease = fadeOutEase, .useUnscaledTime = true});
    // Disabling waits for the fade's end; done any earlier, it would cut the fade off.
    _fadeTween.OnComplete(this, [this] { glowImage->SetEnabled(false); });
}

void WavePreviewGlowView::HideImmediate() {
    _fadeTween.Stop();
    if (!glowImage) return;
    glowImage->SetAlpha(0);
    glowImage->SetEnabled(false);
}

} // namespace battle
