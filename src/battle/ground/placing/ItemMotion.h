#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace battle {

/// How an item's model lands: lifted, dropped, and squashed back to its resting size. It plays in real time.
struct PlacementMotion {
    float liftYOffset = 0.1f;
    float liftDuration = 0.18f;
    float dropDuration = 0.16f;
    Ease liftEase = Ease::OutCubic;
    Ease dropEase = Ease::OutCubic;
    Vec3 scaleStart{0.96f, 0.9f, 0.96f};
    Vec3 scaleSettle{0.95f, 0.98f, 0.95f};
    Vec3 scaleRest{0.95f};
    float scaleStartDuration = 0.06f;
    float scaleSettleDuration = 0.14f;
    float scaleRestDuration = 0.12f;
    Ease scaleEase = Ease::OutCubic;
    FIELDS(liftYOffset, liftDuration, dropDuration, liftEase, dropEase, scaleStart, scaleSettle, scaleRest,
           scaleStartDuration, scaleSettleDuration, scaleRestDuration, scaleEase)

    /// It is lifted from `carried`, and `onLanded` runs as it reaches `rest`.
    Sequence Play(Ref<Transform> view, Vec3 carried, Vec3 rest, std::function<void()> onLanded) const;
};

/// How an item's model leaves: shaken twice, squashed as it rises, and shrunk away. It plays in real time.
struct RemovalMotion {
    float shakeDuration = 0.1f;
    Vec3 shakeSoftStrength{0.35f};
    Vec3 shakeStrongStrength{0.75f};
    int shakeVibrato = 6;
    Vec3 squashScale{1.05f, 0.82f, 1.05f};
    float squashDuration = 0.12f;
    float liftAmount = 0.55f;
    float liftDuration = 0.14f;
    float scaleOutDuration = 0.16f;
    Ease squashEase = Ease::OutCubic;
    Ease scaleOutEase = Ease::InCubic;
    FIELDS(shakeDuration, shakeSoftStrength, shakeStrongStrength, shakeVibrato, squashScale, squashDuration, liftAmount,
           liftDuration, scaleOutDuration, squashEase, scaleOutEase)

    Sequence Play(Ref<Transform> view) const;
};

} // namespace battle
