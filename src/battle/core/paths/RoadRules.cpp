#include "battle/core/paths/RoadRules.h"

#include "battle/core/paths/PathManager.h"
#include "battle/core/paths/Road.h"
#include "battle/enemies/abilities/BaseAbility.h"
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
    return {WithY(cell.GetTransform()->Position(), kRayHeight), kDown};
}

bool IsAbility(Ref<Collider> collider) {
    return static_cast<bool>(collider->GetComponentInParent<BaseAbility>());
}

float DistanceToNearest(const Points& points, Vec3 position) {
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
    return first && last && first != last;
}

bool IsBlockingAnyRoadHead(const Road& piece) {
    return std::ranges::any_of(PathManager::Instance()->HeadOrTailPoints(), [&](const Ref<Transform>& head) {
        return Covers(piece, head->Position(), kCoverDistance);
    });
}

} // namespace

RoadRules::Verdict RoadRules::Evaluate(const Road& piece) const {
    if (!PathManager::Instance()) return {};
    const Ref<Road> blockedRoad = TryGetBlockingPathEnd(piece);
    if (!IsOnFreeGround(piece) || IsBlockingSelfHead(piece.Points().front()->Position()) ||
        IsBlockingSelfHead(piece.GetEndPoint()->Position())) {
        return {false, blockedRoad};
    }
    if (!blockedRoad && IsConnected(piece)) return {!IsConnectingDifferentPath(piece), {}};
    return {!IsBlockingAnyRoadHead(piece), blockedRoad};
}

bool RoadRules::IsConnected(const Road& piece) {
    const Points ends{piece.Points().front(), piece.GetEndPoint()};
    return std::ranges::any_of(PathManager::Instance()->HeadOrTailPoints(), [&](const Ref<Transform>& head) {
        return head != ends.front() && head != ends.back() && Meets(ends, head->Position());
    });
}

/// One cell on a tile is enough: the rest may hang over the edge.
bool RoadRules::IsOnFreeGround(const Road& piece) const {
    bool isInAnyTile = false;
    for (const Ref<Collider>& cell : piece.ColliderObjects()) {
        const Ray ray = DownOnto(*cell);
        if (Physics::Raycast(ray, kRayLength, LayerMask::Of(piece.Owner()->GetLayer()))) return false;
        if (!std::ranges::all_of(Physics::RaycastAll(ray, kRayLength, obstacleLayer), IsAbility, &RaycastHit::collider))
            return false;
        if (Physics::Raycast(ray, kRayLength, piece.SafeLayer())) isInAnyTile = true;
    }
    return isInAnyTile;
}

bool RoadRules::IsBlockingSelfHead(Vec3 end) const {
    const auto isHarmless = [this](const Ref<Collider>& collider) {
        const Ref<BaseTurret> turret = collider->GetComponentInParent<BaseTurret>();
        return IsAbility(collider) ||
               (turret && std::ranges::count(ignoredTurretTypesInRoad, turret->TurretType()) > 0);
    };
    if (!std::ranges::all_of(Physics::Overlap(Shape::Sphere(end, Road::kTouchDistance), LayerMask::Of({"Misc"})),
                             IsAbility))
        return true;
    if (!std::ranges::all_of(Physics::Overlap(Shape::Sphere(end, collisionCheckRadius), obstacleLayer), isHarmless))
        return true;

    // An end that nearly meets a way point runs into the side of a road.
    float nearest = std::numeric_limits<float>::max();
    for (const Ref<Road>& road : PathManager::Instance()->AllRoads())
        nearest = std::min(nearest, DistanceToNearest(road->Points(), end));
    return nearest > Road::kTouchDistance && nearest < kCoverDistance;
}

} // namespace battle
