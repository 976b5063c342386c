/*
 * Sweeps one box along the flattened forward direction and takes the first enemy it meets. An
 * early return leaves the target empty, since the base class clears it before calling Refresh.
 */
#include "battle/turrets/composable/targets/ForwardBoxTargetProvider.h"

namespace battle {

namespace {
constexpr size_t kMaxHits = 8;
}

REGISTER_COMPONENT(ForwardBoxTargetProvider)

std::optional<Vec3> ForwardBoxTargetProvider::TryGetShotDirection() const {
    if (!target) return std::nullopt;
    return shotDirection;
}

void ForwardBoxTargetProvider::Refresh(const WeaponContext&, const Transform& origin) {
    const Transform& frame = directionSource ? *directionSource : origin;
    const std::optional<Vec3> direction = Flatten(frame.Forward());
    if (!direction) return;

    // The box keeps the full rotation of the frame, tilt included, while the sweep itself runs
    // level. Shape::Box gets half sizes: 0.8 becomes 0.4.
    const Shape box = Shape::Box(WithY(origin.Position(), detectionHeight), boxSize / 2.0f, frame.Rotation());
    const std::vector<Sighting>& seen = Sweep(box, *direction, detectionDistance, targetType, kMaxHits);
    if (seen.empty()) return;
    target = seen.front().hurtbox->Killable();
    shotDirection = *direction;
}

} // namespace battle
