#include "battle/turrets/composable/feedback/WindBlowerFeedback.h"

#include "battle/turrets/composable/effects/EffectParts.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(WindBlowerFeedback)

void WindBlowerFeedback::Bind(const WeaponContext& context) {
    BaseWeaponFeedback::Bind(context);
    currentFinSpeed = finSlowSpeed;
}

void WindBlowerFeedback::OnPlayAttack(int viewStep, Ref<Transform>) {
    TweenUtils::DOPunchScale(Settled(AtTier(upgradeViews, viewStep)), upgradeViewPunch, upgradeViewPunchDuration);
    const Ref<Transform> head = Settled(AtTier(headParts, viewStep));
    TweenUtils::DOPunchScale(head, headPunch, headPunchDuration);
    TweenUtils::DOPunchLocalPosition(head, {0, 0, -0.15f}, headPunchDuration, {});

    finSpeedTween.Stop();
    currentFinSpeed = finAttackSpeed;
    finSpeedTween = Tweens::Value(this, finAttackSpeed, finSlowSpeed, finAttackDuration,
                                  [this](float value) { currentFinSpeed = value; }, {.ease = Ease::OutCubic});
}

void WindBlowerFeedback::OnStopAttack() {
    finSpeedTween.Stop();
    currentFinSpeed = finSlowSpeed;
}

void WindBlowerFeedback::OnFrame() {
    if (!Context || !Context->IsPlaced()) return;
    for (const Ref<Transform>& fin : turretFins)
        fin->Rotate({currentFinSpeed * Time::Delta(), 0, 0});
}

} // namespace battle
