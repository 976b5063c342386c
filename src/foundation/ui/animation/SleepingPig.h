/*
 * Declares a component that builds its sequences from the authored fields when enabled and kills
 * them when disabled, so changed fields count from the next enabling.
 */
#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace engine {
class CanvasGroup;
class RectTransform;
} // namespace engine

namespace foundation {

/// The piggy bank's idle animation: a coin drops in, and a Zzz floats up.
class SleepingPig : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void StartCoinLoop();
    void StartZzzLoops();
    void ResetCoin();
    void ResetZzz();

    Ref<RectTransform> zzz;
    Ref<CanvasGroup> zzzCanvasGroup;
    // The rest, in seconds, that closes each cycle of both Zzz sequences.
    float zzzAnimationDelay = 3.5f;
    float zzzMoveDuration = 1;
    // A part of `zzzMoveDuration`, not an addition to it.
    float zzzFadeInDuration = 0.25f;
    Vec2 zzzStartPos{0};
    Vec2 zzzEndPos{0};
    Ref<RectTransform> coin;
    Ref<CanvasGroup> coinCanvasGroup;
    float coinAnimationDelay = 2.5f;
    Vec2 coinStart{0};
    Vec2 coinEnd{0};
    FIELDS(zzz, zzzCanvasGroup, zzzAnimationDelay, zzzMoveDuration, zzzFadeInDuration, zzzStartPos, zzzEndPos, coin,
           coinCanvasGroup, coinAnimationDelay, coinStart, coinEnd)

    Sequence coinSequence;
    Sequence zzzMoveSequence;
    // Kept apart from the move, whose single tween spans both the fade-in and the fade-out.
    Sequence zzzFadeSequence;
};

} // namespace foundation
