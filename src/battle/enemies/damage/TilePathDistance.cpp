/*
 * Measures distances along a road rather than straight across. Both ends are projected onto the
 * path, and the result adds the way to the road, the stretch along it and the way off it. An empty
 * path gives infinity, and a single point falls back to the Manhattan distance.
 */
#include "battle/enemies/damage/TilePathDistance.h"

namespace battle::TilePathDistance {

namespace {
constexpr float kUnreachable = std::numeric_limits<float>::infinity();
constexpr float kBehindTolerance = 0.001f;

float Measure(std::span<const Vec3> path, Vec3 origin, Vec3 destination, bool forwardOnly) {
    if (path.empty()) return kUnreachable;
    if (path.size() == 1) return ManhattanDistance(origin, destination);
    const PathProjection from = ProjectOntoPath(path, origin);
    const PathProjection to = ProjectOntoPath(path, destination);
    const float along = to.DistanceAlongPath - from.DistanceAlongPath;
    // The tolerance keeps rounding from ruling out a destination level with the origin.
    if (forwardOnly && -along > kBehindTolerance) return kUnreachable;
    // On a road from x 0 to 10, an origin at x 2, z 1 and a destination at x 7, z 2 give 1 + 5 + 2
    // = 8.
    return from.LateralDistance + (forwardOnly ? along : std::abs(along)) + to.LateralDistance;
}
} // namespace

// Needs two points or more: with fewer the loop does not run and the lateral distance stays
// infinite, so callers handle those cases first.
PathProjection ProjectOntoPath(std::span<const Vec3> path, Vec3 position) {
    const Vec3 point = Flatten(position);
    PathProjection best{0, kUnreachable};
    float bestSqrDistance = kUnreachable;
    float walked = 0;
    for (size_t i = 1; i < path.size(); ++i) {
        const Vec3 start = Flatten(path[i - 1]);
        const Vec3 step = Flatten(path[i]) - start;
        const float sqrLength = SqrLength(step);
        // A segment of no length, from a repeated point, would divide by zero; its start is used
        // instead.
        const float share = sqrLength > 0 ? Clamp01(glm::dot(point - start, step) / sqrLength) : 0;
        const Vec3 closest = start + step * share;
        const float length = ManhattanDistance(path[i - 1], path[i]);
        // The nearest segment is chosen by straight distance, though the result is in Manhattan
        // terms. On a tie the earlier one stays.
        if (const float sqrDistance = SqrDistance(point, closest); sqrDistance < bestSqrDistance) {
            bestSqrDistance = sqrDistance;
            best = {walked + share * length, ManhattanDistance(point, closest)};
        }
        walked += length;
    }
    return best;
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
    float total = 0;
    for (size_t i = 1; i < path.size(); ++i)
        total += ManhattanDistance(path[i - 1], path[i]);
    const PathProjection from = ProjectOntoPath(path, origin);
    return from.LateralDistance + std::max(total - from.DistanceAlongPath, 0.0f);
}

} // namespace battle::TilePathDistance
