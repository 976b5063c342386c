/*
 * Builds a copy of a path moved sideways by a fixed distance. Each point's shift is worked out
 * from the untouched input: the travel directions before and after it give two sideways vectors,
 * and a corner moves along their bisector.
 */
#include "battle/enemies/movement/FormationPath.h"

namespace battle {

namespace {
// Compared with squared lengths, so points less than 0.01 apart on the ground count as coinciding.
constexpr float kTiny = 1e-4f;
constexpr float kLongestMiter = 2;

/// The direction of travel before (step -1) or after (step 1) a point, past the points that coincide with it.
std::optional<Vec3> TryGetPathDirection(const std::vector<Vec3>& path, int originIndex, int step) {
    for (int i = originIndex + step; i >= 0 && i < std::ssize(path); i += step) {
        const Vec3 travel = WithY(path[i] - path[originIndex], 0) * static_cast<float>(step);
        if (SqrLength(travel) > kTiny) return Normalized(travel);
    }
    return std::nullopt;
}

Vec3 SideOf(Vec3 direction) {
    return {direction.z, 0, -direction.x};
}

Vec3 ShiftAt(const std::vector<Vec3>& path, int index, float offset) {
    const std::optional<Vec3> incoming = TryGetPathDirection(path, index, -1);
    const std::optional<Vec3> outgoing = TryGetPathDirection(path, index, 1);
    // The first and last points know one direction only. With none at all the shift is zero.
    if (!incoming || !outgoing) return SideOf(incoming.value_or(outgoing.value_or(Vec3(0)))) * offset;

    const Vec3 side = SideOf(*outgoing);
    if (*incoming == *outgoing) return side * offset;
    const Vec3 sum = SideOf(*incoming) + side;
    // On a full reversal the two sides cancel out and leave no bisector to normalise.
    if (SqrLength(sum) <= kTiny) return side * offset;
    const Vec3 miter = Normalized(sum);
    const float cosine = glm::dot(miter, side);
    const float limit = kLongestMiter * std::abs(offset);
    // Dividing by the cosine keeps the distance to both stretches. With offset 1, a right-angle
    // turn gives 1 / 0.707 = 1.41, while a 150 degree turn would give 3.86 and is cut to 2.
    return miter * std::clamp(std::abs(cosine) > kTiny ? offset / cosine : offset, -limit, limit);
}
} // namespace

std::vector<Vec3> BuildFormationPath(const std::vector<Vec3>& path, float lateralOffset) {
    std::vector<Vec3> shifted = path;
    for (int i = 0; i < std::ssize(path); ++i)
        shifted[i] += ShiftAt(path, i, lateralOffset);
    return shifted;
}

} // namespace battle
