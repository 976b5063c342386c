#include "battle/turrets/composable/presenters/PlacementIdleScaleFeedback.h"

#include "battle/turrets/towers/BaseTurret.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(PlacementIdleScaleFeedback)

void PlacementIdleScaleFeedback::Attach(BaseTurret& tower) {
    if (!animatedTarget) animatedTarget = tower.View();
    tower.Placed.Subscribe(this, &PlacementIdleScaleFeedback::Play);
    tower.Removing.Subscribe(this, &PlacementIdleScaleFeedback::Stop);
    if (tower.IsPlaced()) Play();
}

void PlacementIdleScaleFeedback::Detach(BaseTurret& tower) {
    tower.Placed.Unsubscribe(this);
    tower.Removing.Unsubscribe(this);
    Stop();
}

void PlacementIdleScaleFeedback::Play() {
    if (!originalScale) originalScale = animatedTarget->LocalScale();
    Stop();
    const Vec3 widened = *originalScale * scaleMultiplier;
    const TweenOptions swell{.ease = Ease::InOutCubic};
    breathing = Sequence::Create(this, {.cycles = kEndlessCycles, .cycleMode = CycleMode::Yoyo})
                    .ChainDelay(delay)
                    .Chain(TweenUtils::DOScaleX(animatedTarget, widened.x, duration, swell))
                    .Group(TweenUtils::DOScaleZ(animatedTarget, widened.z, duration, swell));
}

void PlacementIdleScaleFeedback::Stop() {
    breathing.Stop();
    if (!originalScale) return;
    TweenUtils::DOKill(Ref<Transform>(animatedTarget));
    animatedTarget->SetLocalScale(*originalScale);
}

} // namespace battle
