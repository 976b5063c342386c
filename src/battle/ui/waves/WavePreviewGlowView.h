#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
}

namespace battle {

/// The glow on the next-wave view while its preview is open.
class WavePreviewGlowView : public Component {
public:
    void InitView();
    void Show();
    void Hide();
    void HideImmediate();

    void OnBound() override;
    void OnDisabled() override { HideImmediate(); }

private:
    /// The image on its own object, unless given.
    OptionalRef<Image> glowImage;
    float visibleAlpha = 1;
    float fadeInDuration = 0.18f;
    float fadeOutDuration = 0.15f;
    Ease fadeInEase = Ease::OutSine;
    Ease fadeOutEase = Ease::InSine;
    FIELDS(glowImage, visibleAlpha, fadeInDuration, fadeOutDuration, fadeInEase, fadeOutEase)

    Tween _fadeTween;
};

} // namespace battle
