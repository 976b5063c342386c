#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class CanvasGroup;
class RectTransform;
} // namespace engine

namespace battle {

/// Turns a card over by squashing it, changing the side, and stretching it again.
class DeckItemFlipAnimation : public Component {
public:
    /// Each does nothing while the card shows that side, or is turning to it. `onTurned` runs as the side changes.
    void PlayToInfo(std::function<void()> onTurned = {}) { Flip(false, std::move(onTurned)); }
    void PlayToView(std::function<void()> onTurned = {}) { Flip(true, std::move(onTurned)); }

private:
    void Flip(bool toView, std::function<void()> onTurned);

    Ref<RectTransform> root;
    Ref<CanvasGroup> viewCanvas;
    Ref<CanvasGroup> infoCanvas;
    float fadeDuration = UIMotion::MicroDuration();
    float flipDuration = UIMotion::EnterDuration();
    FIELDS(root, viewCanvas, infoCanvas, fadeDuration, flipDuration)

    Sequence currentTween;
    bool headingForView = true;
};

} // namespace battle
