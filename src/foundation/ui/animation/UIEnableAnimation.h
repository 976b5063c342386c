#pragma once

#include "engine/tween/Sequence.h"
#include "engine/ui/UiComponent.h"
#include "foundation/Prelude.h"
#include "foundation/ui/animation/UIEnableAnimationStats.h"

namespace foundation {

/// Plays a short entrance whenever its object is enabled: from faded, shrunk, pushed aside or turned, into the state
/// that it was laid out in. The items of one panel are staggered by their `order`. Something that a layout places
/// should not slide itself: slide a child of it.
class UIEnableAnimation : public UiComponent {
public:
    Event<> OnAnimationStarted;
    Event<> OnAnimationFinished;

    bool IsAnimationFinished() const { return isAnimationFinished; }
    void Play();
    /// Takes the present state as the one to arrive in.
    void CaptureTargetState();
    void ApplyTargetState();
    /// Lets the object take touches or not, now and after the entrance.
    void SetInteractability(bool status);

    void OnCreated() override { CaptureTargetState(); }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { Stop(); }

private:
    struct TargetState {
        Vec2 anchoredPosition{0};
        Vec3 scale{1};
        Quat rotation = kNoRotation;
        float alpha = 1;
        bool interactable = true;
        bool blocksRaycasts = true;
    };

    bool UsesCanvasGroup() const;
    Ref<CanvasGroup> Group();
    Vec2 ReferenceSize() const;
    void ApplyStartState();
    std::vector<Tween> CreateMotions();
    Tween CreateStretch();
    void PlayTogether(const std::vector<Tween>& tweens);
    void Finish();
    void Stop();

    bool playOnEnable = true;
    bool playOnlyOnce = false;
    bool captureTargetStateOnEnable = true;
    bool resetToTargetStateOnDisable = true;
    bool disableInteractionDuringAnimation = true;
    int order = 0;
    float delayBetweenItems = UIMotion::MicroDuration();
    UIEnableAnimationStats animationStats;
    FIELDS(playOnEnable, playOnlyOnce, captureTargetStateOnEnable, resetToTargetStateOnDisable,
           disableInteractionDuringAnimation, order, delayBetweenItems, animationStats)

    Sequence _animationSequence;
    TargetState target;
    bool _hasTargetState = false;
    bool isAnimationFinished = true;
    bool _hasPlayed = false;
    bool _isPlaying = false;
};

} // namespace foundation
