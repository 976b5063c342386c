#include "battle/ui/powers/TimeReductionEffect.h"

#include "battle/ui/powers/BattleCooldown.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(TimeReductionEffect)

void TimeReductionEffect::OnCreated() {
    initialAnchoredPos = slider->AnchoredPosition();
    ResetLook();
}

void TimeReductionEffect::ResetLook() {
    slider->SetAnchoredPosition(initialAnchoredPos);
    slider->SetLocalScale(Vec3(1));
    sliderCanvasGroup->SetAlpha(0);
    particle->Stop();
}

Tween TimeReductionEffect::Fade(float from, float to, float seconds, Ease ease) const {
    const Ref<CanvasGroup> group = sliderCanvasGroup;
    return TweenUtils::To(
        group, [from] { return from; }, [group](float alpha) { group->SetAlpha(alpha); }, to, seconds, {.ease = ease});
}

void TimeReductionEffect::ShowReductionTime(float time, float displayDuration) {
    currentSequence.Stop();
    ResetLook();
    timeReductionText->SetText(SecondsText(time));
    particle->Play();

    const float shownX = initialAnchoredPos.x - slideDistance;
    currentSequence =
        Sequence::Create(this, {.useUnscaledTime = true})
            .ChainDelay(startDelay)
            .Insert(0, Fade(0, 1, fadeInDuration, Ease::OutCubic))
            .Insert(0, TweenUtils::DOAnchorPosX(slider, shownX, slideDuration, {.ease = Ease::OutQuart}))
            .Chain(TweenUtils::DOScale(slider, punchScaleMultiplier, punchScaleDuration, {.ease = Ease::OutBack}))
            .Chain(TweenUtils::DOScale(slider, 1.0f, scaleResetDuration, {.ease = Ease::OutCubic}))
            .ChainDelay(displayDuration < 0 ? defaultDisplayDuration : displayDuration)
            .Chain(Fade(1, 0, fadeOutDuration, Ease::InCubic))
            .OnComplete([this] { ResetLook(); });
}

} // namespace battle
