#include "battle/turrets/towers/TurretKinds.h"

#include "battle/core/camera/RangeRadius.h"
#include "battle/turrets/items/StartingSpots.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kSwayScale = 1.06f;
constexpr float kSwaySeconds = 0.8f;
constexpr float kSwayDelay = 1;
} // namespace

REGISTER_COMPONENT(TurretCannon)
REGISTER_COMPONENT(TurretSkyground)
REGISTER_COMPONENT(TurretVulkan)
REGISTER_COMPONENT(TurretLaser)
REGISTER_COMPONENT(TurretFrostGun)
REGISTER_COMPONENT(TurretFlameThrower)
REGISTER_COMPONENT(TurretSpike)
REGISTER_COMPONENT(TurretMine)
REGISTER_COMPONENT(TurretFireWork)
REGISTER_COMPONENT(TurretMortar)
REGISTER_COMPONENT(WindBlowerTurret)
REGISTER_COMPONENT(TurretBowling)

Vec3 RoadTurret::TryQualifiedPlacing() {
    for (const Vec3& cell : NearestFirst(RoadCells(), ViewPointOf(MainCamera()))) {
        if (TrySpot(cell)) break;
    }
    return Position();
}

void TurretMortar::SetStats(const StatData& stat) {
    if (stat.statType == StatTypes::MinAttackRnage) minRadius = std::max(0.0f, stat.statValue);
}

void TurretMortar::ActiveRangeRadius(bool active, float targetRadius) {
    BaseTurret::ActiveRangeRadius(active, targetRadius);
    if (rangeRadius) rangeRadius->ActiveMinRange(active, minRadius);
}

void WindBlowerTurret::ActiveRangeRadius(bool active, float targetRadius) {
    BetterDebug::Log("ActiveRangeRadius");
    BaseTurret::ActiveRangeRadius(active, targetRadius);
    rangeView->SetActive(active);
}

Task<> TurretBowling::PlaceItem() {
    widening.Stop();
    swaying.Stop();
    co_await BaseTurret::PlaceItem();
    PlayIdleAnimation();
}

void TurretBowling::PlayIdleAnimation() {
    using namespace TweenUtils;
    const Vec3 rest = view->LocalScale();
    const TweenOptions sway{.ease = Ease::InOutCubic, .cycleMode = CycleMode::Yoyo};
    widening = SetDelay(DOScaleX(view, rest.x * kSwayScale, kSwaySeconds, sway), this, kSwayDelay);
    view->SetLocalScale({rest.x, rest.y, rest.z * kSwayScale});
    swaying = SetLoops(SetDelay(DOScaleZ(view, rest.z, kSwaySeconds, sway), this, kSwayDelay), kEndlessCycles);
}

} // namespace battle
