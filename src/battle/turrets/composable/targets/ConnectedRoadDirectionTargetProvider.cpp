/*
 * Tries several directions from the tower, measures the road along each and sweeps a box over that
 * length. Whatever the sweeps find competes in one ranking across all directions. The winner's
 * target, direction and length are stored together, and TryGetShot hands them on until the base
 * class clears the target for the next refresh.
 */
#include "battle/turrets/composable/targets/ConnectedRoadDirectionTargetProvider.h"

#include "battle/board/LevelManager.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/weapons/WeaponRules.h"
#include "engine/physics/Physics.h"

namespace battle {

namespace {

constexpr size_t kMaxHits = 32;
constexpr float kShortestStep = 0.01f;

/// How threatening an enemy is; lower is more so.
struct Rank {
    // Without a path manager or a hall these defaults stay equal for all, and the next key
    // decides.
    int roadIndex = std::numeric_limits<int>::max();
    float hallSqrDistance = std::numeric_limits<float>::max();
    float hitDistance = 0;
    int id = 0;

    bool IsBefore(const Rank& other) const {
        if (roadIndex != other.roadIndex) return roadIndex < other.roadIndex;
        if (!Approximately(hallSqrDistance, other.hallSqrDistance)) return hallSqrDistance < other.hallSqrDistance;
        if (!Approximately(hitDistance, other.hitDistance)) return hitDistance < other.hitDistance;
        // The id settles what is left, so the order of the hits does not matter for two enemies at
        // about the same distances.
        return id < other.id;
    }
};

Rank RankOf(const Hurtbox& hurtbox, float hitDistance) {
    Rank rank{.hitDistance = hitDistance, .id = hurtbox.Owner()->Id()};
    const Vec3 position = hurtbox.GetTransform()->Position();
    if (const Ref<PathManager> paths = PathManager::Instance()) rank.roadIndex = paths->GetNearestRoadIndex(position);
    const Ref<LevelManager> level = LevelManager::Instance();
    if (level && level->MainHall())
        rank.hallSqrDistance = SqrDistanceXZ(position, level->MainHall()->GetTransform()->Position());
    return rank;
}

} // namespace

REGISTER_COMPONENT(ConnectedRoadDirectionTargetProvider)

std::optional<ConnectedRoadDirectionTargetProvider::Shot> ConnectedRoadDirectionTargetProvider::TryGetShot() const {
    // ClearTarget does not reset shotDistance, so the target alone tells whether the stored shot
    // counts.
    if (!target) return std::nullopt;
    return Shot{shotDirection, shotDistance};
}

void ConnectedRoadDirectionTargetProvider::Refresh(const WeaponContext&, const Transform& origin) {
    const Transform& frame = directionSource ? *directionSource : origin;
    std::optional<Rank> best;
    for (const Vec3& authored : directions) {
        const std::optional<Vec3> direction =
            Flatten(directionsAreLocal ? frame.TransformDirection(authored) : authored);
        // A direction that is vertical, and so has no flat part, counts as zero tiles and is
        // skipped like one without road.
        const int tiles = direction ? CountRoadTiles(origin.Position(), *direction) : 0;
        if (tiles == 0) continue;

        // Four tiles at the default of 1 per tile give a sweep of 4. The lower bound keeps the
        // length above zero.
        const float length = std::max(kShortestStep, distancePerRoadTile) * static_cast<float>(tiles);
        const Shape box = Shape::Box(origin.Position(), detectionBoxSize / 2.0f, LookRotation(*direction));
        for (const Sighting& sighting : Sweep(box, *direction, length, targetType, kMaxHits)) {
            const Rank rank = RankOf(*sighting.hurtbox, sighting.distance);
            // The best rank outlives the loop over directions, so a later run replaces an earlier
            // one just when its enemy ranks strictly lower.
            if (best && !rank.IsBefore(*best)) continue;
            best = rank;
            target = sighting.hurtbox->Killable();
            shotDirection = *direction;
            shotDistance = length;
        }
    }
}

int ConnectedRoadDirectionTargetProvider::CountRoadTiles(Vec3 origin, Vec3 direction) const {
    // The lower bounds here and on maxRoadTiles keep a zero or negative setting from reaching the
    // count.
    const float step = std::max(kShortestStep, roadStepDistance);
    return CountRoadCells({WithY(origin, detectionHeight), direction}, step, roadLayer, std::max(1, maxRoadTiles));
}

} // namespace battle
