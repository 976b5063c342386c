#pragma once

#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace foundation {

/// Spare: a `Button` has a `pressedScale` of its own. Shrinks a transform while its object is pressed. The press and
/// the release tween may overlap; the later one wins.
class AnimatedButton : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    void OnCreated() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

private:
    /// Its own transform unless set.
    OptionalRef<Transform> root;
    float pressedScale = 0.97f;
    float animationDuration = UIMotion::MicroDuration();
    Ease pressButton = Ease::OutCubic;
    Ease releaseButton = Ease::OutCubic;
    /// When not zero, the resting scale, in place of the one found at creation.
    Vec3 hardCodedOriginalScale{0};
    FIELDS(root, pressedScale, animationDuration, pressButton, releaseButton, hardCodedOriginalScale)

    Vec3 _originalScale{1};
};

} // namespace foundation
