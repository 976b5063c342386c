#include "battle/turrets/troops/GarrisonTroop.h"

#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kStandingHeight = 0.3f;
}

REGISTER_COMPONENT(GarrisonTroop)

void GarrisonTroop::Spawn(Ref<Transform> origin, Ref<Transform> flag) {
    BaseTroop::Spawn(origin, flag);
    if (!origin) return;
    const Ref<Transform> body = GetTransform();
    body->SetPosition(WithY(origin->Position(), kStandingHeight));
    body->SetLocalScale(Vec3(0));
    TweenUtils::DOKill(body);
    TweenUtils::DOScale(body, 1.0f, spawnScaleDuration, {.ease = spawnScaleEase, .delay = spawnDelay})
        .OnComplete(this, [this] { IsReady = true; });
}

} // namespace battle
