/*
 * Keeps the way points of the chained roads in flat lists, so that a search for the nearest point
 * runs over plain positions.
 */
#include "battle/roads/Path.h"

#include "battle/roads/Road.h"

namespace battle {

void Path::Append(Ref<Road> next) {
    for (const Ref<Transform>& point : next->Points()) {
        roadPoints.push_back(point);
        positions.push_back(point->Position());
        // The road is pushed after its points, so the present size is already its index.
        roadOfPoint.push_back(static_cast<int>(road.size()));
    }
    road.push_back(next);
}

int Path::NearestPoint(Vec3 position) const {
    int nearest = -1;
    float best = std::numeric_limits<float>::max();
    for (size_t i = 0; i < positions.size(); ++i) {
        const float distance = SqrDistance(positions[i], position);
        // Comparing squares gives the same order without a root.
        if (distance >= best) continue;
        best = distance;
        nearest = static_cast<int>(i);
    }
    return nearest;
}

std::vector<Ref<Transform>> Path::Segments() const {
    std::vector<Ref<Transform>> segments;
    for (const Ref<Road>& piece : road)
        segments.insert(segments.end(), piece->RoadObjects().begin(), piece->RoadObjects().end());
    return segments;
}

} // namespace battle
