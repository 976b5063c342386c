/*
 * Grows the paths road by road and answers position queries from them. A new road is registered,
 * joined to an open end if it fits, and each join then offers the nearest loose road to the same
 * routine, so one placed road can pull in a chain of waiting ones. Queries first find the nearest
 * way point or road over the paths, then read the result from that path. The path count and the
 * hall position have to be set before the first road is added.
 */
#include "battle/roads/PathManager.h"

#include "battle/roads/EnemyPathIndicator.h"
#include "battle/roads/Road.h"
#include "battle/roads/StrayArrow.h"
#include "data/design/chapters/ChapterThemeConfig.h"

#include <algorithm>

namespace battle {

namespace {

constexpr float kSameRoadDistance = 0.5f;
constexpr float kPointsPerCell = 3;

/// The earlier one on a tie.
size_t NearestXZ(const std::vector<Ref<Transform>>& places, Vec3 position) {
    // Height is ignored. The result is an index, so the list must not be empty: it would give 0,
    // where there is no element.
    const auto distance = [&](const Ref<Transform>& place) { return SqrDistanceXZ(place->Position(), position); };
    return std::ranges::min_element(places, {}, distance) - places.begin();
}

void KeepFirst(std::vector<Ref<Transform>>& segments, int count) {
    // A negative count gives an empty list, and one above the size keeps the list as it is instead
    // of filling it with null entries.
    segments.resize(std::clamp(count, 0, static_cast<int>(segments.size())));
}

RoadObject RecordOf(const Road& road) {
    return {road.Position(), road.GetTransform()->Rotation(), road.roadType};
}

} // namespace

REGISTER_COMPONENT(PathManager)

void PathManager::SetPathCount(int pathCount) {
    // Adds to the paths there already are: two calls with 1 make two paths.
    paths.resize(paths.size() + pathCount);
}

void PathManager::SetMainHall(Ref<battle::MainHall> hall, Vec3 position) {
    mainHall = hall;
    hallPosition = position;
}

void PathManager::AddRoads(Ref<Road> road) {
    // Loose roads come through here again from TryAddNextRemainRoad, and must not be registered
    // twice.
    if (std::ranges::find(allRoads, road) == allRoads.end()) {
        allRoads.push_back(road);
        headOrTailPoints.push_back(road->Points().front());
        headOrTailPoints.push_back(road->GetEndPoint());
    }
    if (road->isAssignedToPath) return;
    for (int index = 0; index < PathCount(); ++index) {
        const Path& path = paths[index];
        // An empty path is measured from the hall, so its first road is turned with the nearer end
        // to the hall.
        const Vec3 end = path.IsEmpty() ? hallPosition : path.positions.back();
        const float toFirst = Distance(end, road->Points().front()->Position());
        const float toLast = Distance(end, road->GetEndPoint()->Position());
        // An empty path takes a road at any distance. Paths are tried in order, so a road that
        // does not touch path 0 begins path 1 if that is still empty.
        if (path.IsEmpty() || std::min(toFirst, toLast) < Road::kTouchDistance)
            return AddRoadToPath(toFirst, toLast, road, index);
    }
}

void PathManager::AddRoadToPath(float distancePoint1, float distancePoint2, Ref<Road> road, int indexOfPath) {
    // The first point has to be the one at the path's end, since Append copies the points in order
    // and LastStep reads the last two as the way out. Distances of 3 and 0.1 reverse the road;
    // equal ones leave it.
    if (distancePoint1 > distancePoint2) road->RversePoint();
    // Set before the next loose road is sought, or this road would be found again and the calls
    // would not end.
    road->isAssignedToPath = true;
    paths[indexOfPath].Append(road);
    // Raised once for each road that joins, before the next one in the chain is tried.
    OnRoadModified();
    TryAddNextRemainRoad(indexOfPath);
}

void PathManager::TryAddNextRemainRoad(int indexOfPath) {
    const Vec3 end = GetEndPosition(indexOfPath);
    std::vector<Ref<Road>> loose = allRoads;
    std::erase_if(loose, [](const Ref<Road>& road) { return road->isAssignedToPath; });
    if (loose.empty()) return;
    // Picks the loose road with the way point nearest to the new end. AddRoads still tests whether
    // it touches, and may join it to another path; if it joins none, the chain stops here.
    AddRoads(std::ranges::min(loose, {}, [&](const Ref<Road>& road) {
        return SqrDistanceXZ(road->Points()[NearestXZ(road->Points(), end)]->Position(), end);
    }));
}

const Path* PathManager::FindPath(int pathIndex) const {
    if (pathIndex < 0 || pathIndex >= PathCount() || paths[pathIndex].IsEmpty()) return nullptr;
    return &paths[pathIndex];
}

Vec3 PathManager::GetEndPosition(int pathIndex) const {
    const Path* path = FindPath(pathIndex);
    return path ? path->positions.back() : kNoPosition;
}

Vec3 PathManager::GetlastRoadPosition() const {
    const Path* path = FindPath(0);
    if (!path) return kNoPosition;
    // With three roads this takes index 1; with one road it falls back to index 0.
    return path->road[std::max<size_t>(path->road.size(), 2) - 2]->Position();
}

Ref<Transform> PathManager::GetLastRoad() const {
    const Path* path = FindPath(0);
    return path ? path->roadPoints.back() : nullptr;
}

Vec3 PathManager::GetPortalRoadGridPosition(int pathIndex) const {
    const Path* path = FindPath(pathIndex);
    if (!path) return kNoPosition;
    const std::vector<Ref<Transform>>& segments = path->road.back()->RoadObjects();
    // A road can span several cells, so its own position would not do: the segment nearest to the
    // open end is taken.
    return segments[NearestXZ(segments, path->positions.back())]->Position();
}

Vec3 PathManager::GetEndPositionPathOffset(int pathIndex, float offset) const {
    const Path* path = FindPath(pathIndex);
    // Normalized, so the offset is a distance in world units and does not depend on the spacing of
    // the points.
    return path ? path->positions.back() + Normalized(path->LastStep()) * offset : kNoPosition;
}

Quat PathManager::GetEntranceRotation(int pathIndex) const {
    const Path* path = FindPath(pathIndex);
    // The last step leads outwards, so it is negated to look in, and flattened to keep the
    // rotation upright.
    return path ? LookRotation(Normalized(WithY(-path->LastStep(), 0))) : kNoRotation;
}

Vec3 PathManager::GetEndFreePositionPath(const Path& path) const {
    // Repeats the last step once more: points at x = 4 and 4.5 give 5. Callers that need a cell
    // still have to snap it.
    return path.IsEmpty() ? kNoPosition : path.positions.back() + path.LastStep();
}

std::vector<Vec3> PathManager::GetPointsPath(int spawnPoint) const {
    // Spawn point 1 is path 0. A spawn point of 0 becomes -1 and ends in an empty list.
    const Path* path = FindPath(spawnPoint - 1);
    return path ? path->WalkingPoints() : std::vector<Vec3>();
}

std::vector<std::vector<Vec3>> PathManager::GetEnemyPathPoints() const {
    std::vector<std::vector<Vec3>> all;
    for (const Path& path : paths) {
        if (!path.IsEmpty()) all.push_back(path.WalkingPoints());
    }
    return all;
}

/// Each path puts up the road with its nearest way point, and the roads' own positions decide between the two.
PathManager::Place PathManager::LocatePoint(Vec3 position, Tie tie) const {
    Place nearest;
    float best = 0;
    for (int index = 0; index < PathCount(); ++index) {
        const Path& path = paths[index];
        const int point = path.NearestPoint(position);
        if (point < 0) continue;
        const int road = path.roadOfPoint[point];
        const float distance = SqrDistance(path.road[road]->Position(), position);
        // The first path with a point is taken at any distance. If both roads are equally far,
        // FirstPath keeps the earlier path and SecondPath lets the later one replace it.
        if (nearest.path >= 0 && (tie == Tie::FirstPath ? distance >= best : distance > best)) continue;
        nearest = {index, point};
        best = distance;
    }
    return nearest;
}

PathManager::Place PathManager::LocateRoad(Vec3 position, Tie tie) const {
    const Place point = LocatePoint(position, tie);
    if (point.path < 0) return point;
    // Same path, but the index now counts roads instead of way points.
    return {point.path, paths[point.path].roadOfPoint[point.index]};
}

Ref<Road> PathManager::GetNearestRoad(Vec3 position) const {
    const Place place = LocateRoad(position);
    return place.path < 0 ? nullptr : paths[place.path].road[place.index];
}

int PathManager::GetNearestRoadIndex(Vec3 position) const {
    return LocateRoad(position).index;
}

Ref<Transform> PathManager::GetNearestPoint(Vec3 position) const {
    const Place place = LocatePoint(position);
    return place.path < 0 ? nullptr : paths[place.path].roadPoints[place.index];
}

Ref<Road> PathManager::GetNearstRoadWithDistance(Vec3 position) const {
    if (paths.empty()) return {};
    // Looks along the first path only, and gives the first road within the limit, not the nearest.
    for (const Ref<Road>& road : paths.front().road) {
        if (Distance(road->Position(), position) < kSameRoadDistance) return road;
    }
    return {};
}

std::vector<Vec3> PathManager::GetNearestPoints(Vec3 position) const {
    const Place place = LocateRoad(position, Tie::FirstPath);
    if (place.path < 0) return {};
    const Path& path = paths[place.path];
    std::vector<Vec3> points;
    // At either end of the path, one neighbour is -1 or one past the last road. No way point
    // carries such an index, so it adds nothing.
    for (const int road : {place.index, place.index - 1, place.index + 1}) {
        for (size_t i = 0; i < path.positions.size(); ++i) {
            if (path.roadOfPoint[i] == road) points.push_back(path.positions[i]);
        }
    }
    return points;
}

std::vector<Ref<Transform>> PathManager::GetNearestRoadTiles(Vec3 position, int count) const {
    // With no road the path is -1, for which FindPath gives null.
    const Path* path = FindPath(LocateRoad(position).path);
    if (!path) return {};
    const std::vector<Ref<Transform>> segments = path->Segments();
    const size_t nearest = NearestXZ(segments, position);
    std::vector<Ref<Transform>> ordered{segments[nearest]};
    // Alternates between the hall side and the open side: from index 1 of 4 the order is 1, 0, 2,
    // 3. Once one side runs out, the other fills the rest.
    for (size_t step = 1; ordered.size() < segments.size(); ++step) {
        if (step <= nearest) ordered.push_back(segments[nearest - step]);
        if (nearest + step < segments.size()) ordered.push_back(segments[nearest + step]);
    }
    // The limit is the number of roads, not of segments: two roads with six segments give at most
    // two entries, even for a count of 5.
    KeepFirst(ordered, std::min(count, static_cast<int>(path->road.size())));
    return ordered;
}

std::vector<Ref<Transform>> PathManager::GetNearestRoadPoints(Vec3 position, int count) const {
    const Vec3 target = SnapToCell(position);
    const Path* path = FindPath(LocateRoad(target).path);
    if (!path) return {};
    std::vector<Ref<Transform>> segments = path->Segments();
    // Both sides are snapped, so where a segment lies within its cell makes no difference. Being
    // stable, the sort leaves segments at equal distance in their order from the hall outwards.
    std::ranges::stable_sort(segments, {}, [&](const Ref<Transform>& segment) {
        return SqrDistanceXZ(SnapToCell(segment->Position()), target);
    });
    KeepFirst(segments, count);
    return segments;
}

std::array<Vec3, 2> PathManager::GetNearestPointWithLookAt(Vec3 position) const {
    // Path numbers and spawn points both count from 1, so the one passes as the other.
    const std::vector<Vec3> walk = GetPointsPath(GetIndexOfPathWithPosition(position));
    if (walk.size() < 2) return {kNoPosition, kNoPosition};
    const auto distance = [&](Vec3 point) { return SqrDistance(point, position); };
    // At least 1, so that there is a point before it. At the open end itself the pair is therefore
    // walk[1] and walk[0].
    size_t index = std::max<size_t>(std::ranges::min_element(walk, {}, distance) - walk.begin(), 1);
    // Two cells repeat the point that they share, and a pair of equal points has no direction.
    if (index > 1 && Approximately(walk[index], walk[index - 1])) --index;
    return {walk[index], walk[index - 1]};
}

int PathManager::GetIndexOfPathWithPosition(Vec3 pos) const {
    const auto distanceTo = [&](int index) {
        const Path* path = FindPath(index);
        const int point = path ? path->NearestPoint(pos) : -1;
        return point < 0 ? std::numeric_limits<float>::max() : SqrDistance(path->positions[point], pos);
    };
    // Compares the first two paths only. A missing path counts as farthest, and a tie, also with
    // no path at all, gives 1.
    return distanceTo(1) < distanceTo(0) ? 2 : 1;
}

int PathManager::GetIndexOfPathWithNearestHallEndpoint(Vec3 position) const {
    int number = -1;
    float best = std::numeric_limits<float>::max();
    for (int index = 0; index < PathCount(); ++index) {
        if (paths[index].IsEmpty()) continue;
        // The front way point is the hall end, because roads are appended from the hall outwards.
        const float distance = SqrDistanceXZ(paths[index].positions.front(), position);
        if (distance >= best) continue;
        best = distance;
        number = index + 1;
    }
    return number;
}

float PathManager::CalculateDistanceBetweenPoints(Vec3 origin, Vec3 destination) const {
    const Place from = LocatePoint(origin);
    const Place to = LocatePoint(destination);
    if (from.path < 0 || from.path != to.path) return std::numeric_limits<float>::infinity();
    // Counts way points instead of measuring length, so bends need no care: indices 2 and 11 are 3
    // cells apart.
    return static_cast<float>(std::abs(to.index - from.index)) / kPointsPerCell;
}

const Path* PathManager::GetRelatedPathByRoad(Ref<Road> road) const {
    for (const Path& path : paths) {
        if (std::ranges::find(path.road, road) != path.road.end()) return &path;
    }
    return nullptr;
}

Ref<Road> PathManager::GetRelatedRoad(Ref<Transform> point) const {
    // Searches the registered roads, so a point on a road without a path is found too.
    for (const Ref<Road>& road : allRoads) {
        if (std::ranges::find(road->Points(), point) != road->Points().end()) return road;
    }
    return {};
}

bool PathManager::IsThePointHeadOrTail(Ref<Transform> point) const {
    // Filled when a road is registered. Reversing the road later only swaps its ends, and both are
    // already in the list.
    return std::ranges::find(headOrTailPoints, point) != headOrTailPoints.end();
}

std::vector<RoadObject> PathManager::GetRoadObjects(int index) const {
    std::vector<RoadObject> records;
    if (const Path* path = FindPath(index)) {
        for (const Ref<Road>& road : path->road)
            records.push_back(RecordOf(*road));
    }
    return records;
}

std::vector<RoadObject> PathManager::GetNonPathRoads() const {
    std::vector<RoadObject> records;
    for (const Ref<Road>& road : allRoads) {
        if (!road->isAssignedToPath) records.push_back(RecordOf(*road));
    }
    return records;
}

void PathManager::ShowPlacementPath(const ChapterThemeConfig* theme) {
    // Hiding here also takes away dots left from an earlier theme.
    if (!theme || !theme->enableEnemyPathIndicator) return HidePlacementPath();
    enemyPathIndicator->Configure(*theme);
    enemyPathIndicator->Show(GetEnemyPathPoints());
}

void PathManager::HidePlacementPath() {
    enemyPathIndicator->Hide();
}

void PathManager::PlaceArrowOnRoad() {
    // The last road of a path is the one at its open end. A path without roads leaves its arrow
    // untouched.
    if (const Path* path = FindPath(0)) firstArrow->PlaceOnRoad(*path->road.back());
    if (const Path* path = FindPath(1)) secondArrow->PlaceOnRoad(*path->road.back());
}

void PathManager::RemoveArrows() {
    firstArrow->RemoveFromRoad();
    secondArrow->RemoveFromRoad();
}

std::vector<Ref<Transform>> PathManager::AllRoadObjects() const {
    std::vector<Ref<Transform>> segments;
    for (const Ref<Road>& road : allRoads) {
        if (road) segments.insert(segments.end(), road->RoadObjects().begin(), road->RoadObjects().end());
    }
    return segments;
}

} // namespace battle
