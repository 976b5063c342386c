/*
 * Judges whether a road piece may lie where it is, by casting rays down over its cells and
 * comparing its ends with the way points of roads already laid. EvaluatePlacement first asks for
 * free ground and unobstructed ends, then passes a piece that joins a path, and otherwise one that
 * keeps clear of the open ends. Nothing is cached: each call reads the current positions and
 * paths. The helpers use the PathManager unchecked, so it has to exist before they run.
 */
#include "battle/roads/RoadRules.h"

#include "battle/powers/abilities/BaseAbility.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "engine/physics/Physics.h"

namespace battle {

namespace {

constexpr float kRayHeight = 5;
constexpr float kRayLength = 100;
constexpr float kOverOpenEndDistance = 0.9f;
constexpr float kCoverDistance = 0.55f;

using Points = std::vector<Ref<Transform>>;

Ray DownOnto(const Collider& cell) {
    // The ray starts at a fixed height instead of the cell's own, so the result does not depend on
    // how high the piece is held.
    return {WithY(cell.GetTransform()->Position(), kRayHeight), kDown};
}

bool LiesOver(const Road& piece, LayerMask layers) {
    return std::ranges::any_of(piece.ColliderObjects(), [&](const Ref<Collider>& cell) {
        return Physics::Raycast(DownOnto(*cell), kRayLength, layers).has_value();
    });
}

/// One cell on a tile is enough: the rest may hang over the edge.
bool IsInAnyTile(const Road& piece) {
    return LiesOver(piece, piece.SafeLayer());
}

bool CheckDetectRoad(const Road& piece) {
    return LiesOver(piece, LayerMask::Of(piece.Owner()->GetLayer()));
}

bool IsAbility(Ref<Collider> collider) {
    return static_cast<bool>(collider->GetComponentInParent<BaseAbility>());
}

/// The road may run on under a tower that stands on it.
bool IsRoadTower(Ref<Collider> collider) {
    const Ref<BaseTurret> turret = collider->GetComponentInParent<BaseTurret>();
    return turret && turret->StandsOnRoad();
}

float DistanceToNearest(const Points& points, Vec3 position) {
    // With no points the result stays at the largest float, which no distance test takes for near.
    float nearest = std::numeric_limits<float>::max();
    for (const Ref<Transform>& point : points)
        nearest = std::min(nearest, DistanceXZ(point->Position(), position));
    return nearest;
}

bool Meets(const Points& points, Vec3 position) {
    return DistanceToNearest(points, position) < Road::kTouchDistance;
}

bool Covers(const Road& piece, Vec3 position, float distance) {
    return std::ranges::any_of(piece.ColliderObjects(), [&](const Ref<Collider>& cell) {
        return DistanceXZ(cell->GetTransform()->Position(), position) < distance;
    });
}

Ref<Road> TryGetBlockingPathEnd(const Road& piece) {
    for (const Path& path : PathManager::Instance()->Paths()) {
        if (path.IsEmpty()) continue;
        const Vec3 end = path.positions.back();
        // An end 0.5 from a cell's centre and 0.3 from the nearest way point is covered but
        // missed, so its road is returned. At 0.05 from a way point the two meet and the path is
        // passed over. The first such path in the list wins.
        if (Covers(piece, end, kOverOpenEndDistance) && !Meets(piece.Points(), end)) return path.road.back();
    }
    return {};
}

const Path* PathAt(Vec3 position) {
    for (const Path& path : PathManager::Instance()->Paths()) {
        if (Meets(path.roadPoints, position)) return &path;
    }
    return nullptr;
}

bool IsConnectingDifferentPath(const Road& piece) {
    const Path* first = PathAt(piece.Points().front()->Position());
    const Path* last = PathAt(piece.GetEndPoint()->Position());
    // A piece that touches one path only, or the same path with both ends, does not count.
    return first && last && first != last;
}

bool IsBlockingAnyRoadHead(const Road& piece) {
    return std::ranges::any_of(PathManager::Instance()->HeadOrTailPoints(), [&](const Ref<Transform>& head) {
        return Covers(piece, head->Position(), kCoverDistance);
    });
}

} // namespace

RoadRules::Verdict RoadRules::EvaluatePlacement(const Road& piece) const {
    if (!PathManager::Instance()) return {};
    // Looked up before the other tests, so that a refusal for bad ground still names the road
    // whose end was missed.
    const Ref<Road> blockedRoad = TryGetBlockingPathEnd(piece);
    const bool isOnFreeGround = IsInAnyTile(piece) && !CheckDetectRoad(piece) && !IsAnyTileOverObstacle(piece);
    if (!isOnFreeGround || IsBlockingSelfHead(piece.Points().front()->Position()) ||
        IsBlockingSelfHead(piece.GetEndPoint()->Position())) {
        return {false, blockedRoad};
    }
    // A joining piece has to come close to an open end, so the test for covered heads is left to
    // the other case. It is refused only if its two ends would link different paths.
    if (!blockedRoad && IsConnected(piece)) return {!IsConnectingDifferentPath(piece), {}};
    return {!IsBlockingAnyRoadHead(piece), blockedRoad};
}

bool RoadRules::IsConnected(const Road& piece) {
    const Points ends{piece.Points().front(), piece.GetEndPoint()};
    return std::ranges::any_of(PathManager::Instance()->HeadOrTailPoints(), [&](const Ref<Transform>& head) {
        // The piece's own ends are skipped, because each would meet itself at distance zero if it
        // were among the heads.
        return head != ends.front() && head != ends.back() && Meets(ends, head->Position());
    });
}

bool RoadRules::IsAnyTileOverObstacle(const Road& piece) const {
    return std::ranges::any_of(piece.ColliderObjects(), [this](const Ref<Collider>& cell) {
        const std::vector<RaycastHit> hits = Physics::RaycastAll(DownOnto(*cell), kRayLength, obstacleLayer);
        // All hits are checked, not just the first, so an ability lying above an obstacle cannot
        // hide it. A ray that hits nothing counts as clear.
        return !std::ranges::all_of(hits, IsAbility, &RaycastHit::collider);
    });
}

bool RoadRules::IsAnyObstacleNear(Vec3 end) const {
    const auto blocks = [](const Ref<Collider>& collider) { return !IsAbility(collider) && !IsRoadTower(collider); };
    return std::ranges::any_of(Physics::Overlap(Shape::Sphere(end, collisionCheckRadius), obstacleLayer), blocks);
}

bool RoadRules::IsBlockingSelfHead(Vec3 end) const {
    const auto touched = Physics::Overlap(Shape::Sphere(end, Road::kTouchDistance), LayerMask::Of({"Misc"}));
    if (!std::ranges::all_of(touched, IsAbility) || IsAnyObstacleNear(end)) return true;

    // An end that nearly meets a way point runs into the side of a road.
    float nearest = std::numeric_limits<float>::max();
    for (const Ref<Road>& road : PathManager::Instance()->AllRoads())
        nearest = std::min(nearest, DistanceToNearest(road->Points(), end));
    // An end 0.05 from a way point joins it, one at 0.3 is refused, and one at 0.8 is clear. With
    // no roads at all the distance stays huge and nothing is blocked.
    return nearest > Road::kTouchDistance && nearest < kCoverDistance;
}

} // namespace battle
