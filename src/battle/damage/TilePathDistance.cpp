#include "battle/damage/TilePathDistance.h"

namespace battle::TilePathDistance {

namespace {
constexpr float kUnreachable = std::numeric_limits<float>::infinity();
constexpr float kBehindTolerance = 0.001f;

Vec2 OnGround(Vec3 point) {
    return {point.x, point.z};
}

struct PathWalk {
    PathProjection nearest{0, kUnreachable};
    float length = 0;
};

/// Enemies do this in every frame, so it works on the ground plane alone.
PathWalk Walk(std::span<const Vec3> path, Vec3 position) {
    const Vec2 point = OnGround(position);
    PathWalk walk;
    float bestSqrDistance = kUnreachable;
    for (size_t i = 1; i < path.size(); ++i) {
        const Vec2 start = OnGround(path[i - 1]);
        const Vec2 step = OnGround(path[i]) - start;
        const float sqrLength = glm::dot(step, step);
        const float share = sqrLength > 0 ? Clamp01(glm::dot(point - start, step) / sqrLength) : 0;
        const Vec2 gap = start + step * share - point;
        const float length = std::abs(step.x) + std::abs(step.y);
        if (const float sqrDistance = glm::dot(gap, gap); sqrDistance < bestSqrDistance) {
            bestSqrDistance = sqrDistance;
            walk.nearest = {walk.length + share * length, std::abs(gap.x) + std::abs(gap.y)};
        }
        walk.length += length;
    }
    return walk;
}

float Measure(std::span<const Vec3> path, Vec3 origin, Vec3 destination, bool forwardOnly) {
    if (path.empty()) return kUnreachable;
    if (path.size() == 1) return ManhattanDistance(origin, destination);
    const PathProjection from = ProjectOntoPath(path, origin);
    const PathProjection to = ProjectOntoPath(path, destination);
    const float along = to.DistanceAlongPath - from.DistanceAlongPath;
    if (forwardOnly && -along > kBehindTolerance) return kUnreachable;
    return from.LateralDistance + (forwardOnly ? along : std::abs(along)) + to.LateralDistance;
}
} // namespace

PathProjection ProjectOntoPath(std::span<const Vec3> path, Vec3 position) {
    return Walk(path, position).nearest;
}

float Calculate(std::span<const Vec3> path, Vec3 origin, Vec3 destination) {
    return Measure(path, origin, destination, false);
}

float CalculateForward(std::span<const Vec3> path, Vec3 origin, Vec3 destination) {
    return Measure(path, origin, destination, true);
}

float CalculateToPathEnd(std::span<const Vec3> path, Vec3 origin) {
    if (path.empty()) return kUnreachable;
    if (path.size() == 1) return ManhattanDistance(origin, path.front());
    const PathWalk walk = Walk(path, origin);
    return walk.nearest.LateralDistance + std::max(walk.length - walk.nearest.DistanceAlongPath, 0.0f);
}

} // namespace battle::TilePathDistance
