#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Image;
} // namespace engine

namespace battle {

/// Makes an object breathe between two sizes for as long as it is shown.
class ScaleAnimation : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    OptionalRef<Image> targetImage;
    OptionalRef<Transform> targetTransform;
    float minScaleMultiplier = 0.95f;
    float maxScaleMultiplier = 1.05f;
    /// One whole breath, in and out.
    float duration = UIMotion::TrailFillDuration();
    Ease ease = Ease::OutCubic;
    bool useUnscaledTime = true;
    bool useYoyoLoop = true;
    FIELDS(targetImage, targetTransform, minScaleMultiplier, maxScaleMultiplier, duration, ease, useUnscaledTime,
           useYoyoLoop)

    Sequence _scaleSequence;
    Vec3 _initialScale{1};
};

} // namespace battle
