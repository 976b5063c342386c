#pragma once

#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class CanvasGroup;
class ParticleSystem;
class RectTransform;
class Text;
} // namespace engine

namespace battle {

/// The badge that slides out of an ability's button to tell how much of its cooldown was skipped.
class TimeReductionEffect : public Component {
public:
    /// A negative duration means the default one.
    void ShowReductionTime(float time, float displayDuration = -1);

    void OnCreated() override;

private:
    void ResetLook();
    Tween Fade(float from, float to, float seconds, Ease ease) const;

    Ref<RectTransform> slider;
    Ref<Text> timeReductionText;
    Ref<ParticleSystem> particle;
    Ref<CanvasGroup> sliderCanvasGroup;
    float startDelay = 0;
    float slideDistance = 150;
    float slideDuration = UIMotion::MoveDuration();
    float fadeInDuration = UIMotion::EnterDuration();
    float fadeOutDuration = UIMotion::ExitDuration();
    float punchScaleMultiplier = 1.08f;
    float punchScaleDuration = UIMotion::MicroDuration();
    float scaleResetDuration = UIMotion::EnterDuration();
    float defaultDisplayDuration = 3;
    FIELDS(slider, timeReductionText, particle, sliderCanvasGroup, startDelay, slideDistance, slideDuration,
           fadeInDuration, fadeOutDuration, punchScaleMultiplier, punchScaleDuration, scaleResetDuration,
           defaultDisplayDuration)

    Sequence currentSequence;
    Vec2 initialAnchoredPos{0};
};

} // namespace battle
