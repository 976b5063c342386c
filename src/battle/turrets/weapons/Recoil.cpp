#include "battle/turrets/weapons/Recoil.h"

#include "foundation/tween/TweenUtils.h"

namespace battle {

void Recoil::Play(Ref<Transform> part) const {
    if (!part) return;
    TweenUtils::DOKill(part, true);
    if (positionDuration > 0) TweenUtils::DOPunchLocalPosition(part, position, positionDuration, {.ease = ease});
    if (scaleDuration > 0) TweenUtils::DOPunchScale(part, scale, scaleDuration, {.ease = ease});
}

} // namespace battle
