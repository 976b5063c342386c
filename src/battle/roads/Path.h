#pragma once

#include "foundation/Prelude.h"

namespace battle {

class Road;

/// A chain of roads, from the main hall to an open end. Enemies walk it the other way.
struct Path {
    std::vector<Ref<Road>> road;
    /// The way points of all its roads.
    std::vector<Ref<Transform>> roadPoints;
    /// For each way point, where it lies and the index of its road. Placed roads never move, and the queries that
    /// enemies make in every step read only these.
    std::vector<Vec3> positions;
    std::vector<int> roadOfPoint;

    void Append(Ref<Road> next);
    bool IsEmpty() const { return road.empty(); }
    /// The index of the nearest way point, the earlier on a tie; -1 for an empty path.
    int NearestPoint(Vec3 position) const;
    /// From the hall outwards.
    std::vector<Ref<Transform>> Segments() const;
    std::vector<Vec3> WalkingPoints() const { return {positions.rbegin(), positions.rend()}; }
    /// From the last way point but one to the open end.
    Vec3 LastStep() const { return positions.at(positions.size() - 1) - positions.at(positions.size() - 2); }
};

} // namespace battle
