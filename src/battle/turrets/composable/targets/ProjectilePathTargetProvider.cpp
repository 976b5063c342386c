/*
 * Finds a target for a projectile that flies out along the road. The tower must first face a run
 * that BoomerangPathing can measure; then a box is swept the same way for fliers. The target,
 * direction and tile count are stored in one go, so TryGetCurrentPath does not mix two refreshes.
 * As IsRefreshUrgent is off, a lost target is replaced only when the interval is over.
 */
#include "battle/turrets/composable/targets/ProjectilePathTargetProvider.h"

#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/BoomerangPathing.h"

namespace battle {

namespace {
constexpr size_t kMaxHits = 8;
constexpr float kDetectionHeight = 0.5f;
} // namespace

REGISTER_COMPONENT(ProjectilePathTargetProvider)

std::optional<ProjectilePathTargetProvider::RoadRun> ProjectilePathTargetProvider::TryGetCurrentPath() const {
    if (!target) return std::nullopt;
    return RoadRun{shotDirection, tileCount};
}

void ProjectilePathTargetProvider::Refresh(const WeaponContext& context, const Transform& origin) {
    if (!context.Turret) return;
    // The fallback is the turret's own transform, not the detection origin, which serves just as
    // the start of the sweep.
    const Transform& frame = directionSource ? *directionSource : *context.Turret->GetTransform();
    const std::optional<Vec3> direction = Flatten(frame.Forward());
    if (!direction) return;
    const std::optional<int> tiles = BoomerangPathing::TryGetOutboundTileCount(context.Turret->Position(), *direction);
    if (!tiles) return;

    const Shape box =
        Shape::Box(WithY(origin.Position(), kDetectionHeight), detectionBoxSize / 2.0f, LookRotation(*direction));
    const std::vector<Sighting>& seen = Sweep(box, *direction, detectionDistance, TargetType::Air, kMaxHits);
    if (seen.empty()) return;
    target = seen.front().hurtbox->Killable();
    shotDirection = *direction;
    tileCount = *tiles;
}

} // namespace battle
