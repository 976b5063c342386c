#pragma once

#include "battle/ground/BoardGeometry.h"
#include "battle/roads/Path.h"
#include "data/design/chapters/LevelLayout.h"
#include "foundation/Prelude.h"

namespace data {
struct ChapterThemeConfig;
}

namespace battle {

class EnemyPathIndicator;
class MainHall;
class StrayArrow;

/// Joins the roads into one or two enemy paths, and answers every question about them. A `pathIndex` counts from 0,
/// a spawn point or path number from 1, and a position that does not exist is `kNoPosition`.
class PathManager : public SceneSingleton<PathManager> {
public:
    /// A road has joined a path.
    Event<> OnRoadModified;

    void SetPathCount(int pathCount);
    /// Where the first road of each path begins.
    void SetMainHall(Ref<battle::MainHall> hall, Vec3 position);
    /// Registers the road, and joins it to the first path whose open end it touches or that has no road yet.
    void AddRoads(Ref<Road> road);

    const std::vector<Path>& Paths() const { return paths; }
    int PathCount() const { return static_cast<int>(paths.size()); }
    const std::vector<Ref<Road>>& AllRoads() const { return allRoads; }
    int GetRoadCount() const { return static_cast<int>(allRoads.size()); }
    /// The segments of every road, on a path or not: one for each cell.
    std::vector<Ref<Transform>> AllRoadObjects() const;
    Ref<battle::MainHall> MainHall() const { return mainHall; }

    // Open ends and entrances.
    Vec3 GetEndPosition(int pathIndex) const;
    Vec3 GetEndPositionFirstPath() const { return GetEndPosition(0); }
    Vec3 GetEndPositionSecondPath() const { return GetEndPosition(1); }
    /// The position of path 1's last road but one.
    Vec3 GetlastRoadPosition() const;
    /// Path 1's open end.
    Ref<Transform> GetLastRoad() const;
    /// The cell at the open end.
    Vec3 GetPortalRoadGridPosition(int pathIndex) const;
    Vec3 FirstPortalFrontGridPosition() const { return GetPortalRoadGridPosition(0); }
    Vec3 GetEndPositionPathOffset(int pathIndex, float offset) const;
    /// Looks from the open end into the path.
    Quat GetEntranceRotation(int pathIndex) const;
    /// The cell beyond the open end.
    Vec3 GetEndFreePositionPath(const Path& path) const;

    /// From the open end to the hall; empty for a path that does not exist.
    std::vector<Vec3> GetPointsPath(int spawnPoint) const;
    std::vector<std::vector<Vec3>> GetEnemyPathPoints() const;

    // What is nearest. Those that give no list allocate nothing.
    Ref<Road> GetNearestRoad(Vec3 position) const;
    /// Within its own path, where road 0 touches the hall; -1 with no road.
    int GetNearestRoadIndex(Vec3 position) const;
    Ref<Transform> GetNearestPoint(Vec3 position) const;
    Ref<Road> GetNearstRoadWithDistance(Vec3 position) const;
    /// The way points of the nearest road, then those of the roads before and after it.
    std::vector<Vec3> GetNearestPoints(Vec3 position) const;
    /// Segments, ordered along the path outwards from the nearest; never more than the path has roads.
    std::vector<Ref<Transform>> GetNearestRoadTiles(Vec3 position, int count) const;
    /// Segments of the nearest path, ordered by their distance to the position's cell.
    std::vector<Ref<Transform>> GetNearestRoadPoints(Vec3 position, int count) const;
    /// The nearest walking point, and the one before it.
    std::array<Vec3, 2> GetNearestPointWithLookAt(Vec3 position) const;
    /// These two give a path number; the second gives -1 with no road.
    int GetIndexOfPathWithPosition(Vec3 pos) const;
    int GetIndexOfPathWithNearestHallEndpoint(Vec3 position) const;
    /// In cells along a path; infinite between two paths.
    float CalculateDistanceBetweenPoints(Vec3 origin, Vec3 destination) const;

    /// Null for a road on no path.
    const Path* GetRelatedPathByRoad(Ref<Road> road) const;
    Ref<Road> GetRelatedRoad(Ref<Transform> point) const;
    bool IsThePointHeadOrTail(Ref<Transform> point) const;
    /// Both ends of every registered road.
    const std::vector<Ref<Transform>>& HeadOrTailPoints() const { return headOrTailPoints; }

    std::vector<RoadObject> GetRoadObjects(int index) const;
    std::vector<RoadObject> GetNonPathRoads() const;

    void ShowPlacementPath(const ChapterThemeConfig* theme);
    void HidePlacementPath();
    void PlaceArrowOnRoad();
    void RemoveArrows();

private:
    /// A path and one of its roads or way points.
    struct Place {
        int path = -1;
        int index = -1;
    };
    enum class Tie { FirstPath, SecondPath };

    void AddRoadToPath(float distancePoint1, float distancePoint2, Ref<Road> road, int indexOfPath);
    void TryAddNextRemainRoad(int indexOfPath);
    /// Null unless that path has a road.
    const Path* FindPath(int pathIndex) const;
    Place LocateRoad(Vec3 position, Tie tie = Tie::SecondPath) const;
    Place LocatePoint(Vec3 position, Tie tie = Tie::SecondPath) const;

    Ref<StrayArrow> firstArrow, secondArrow;
    Ref<EnemyPathIndicator> enemyPathIndicator;
    FIELDS(firstArrow, secondArrow, enemyPathIndicator)

    Ref<battle::MainHall> mainHall;
    Vec3 hallPosition{0};
    std::vector<Path> paths;
    std::vector<Ref<Road>> allRoads;
    std::vector<Ref<Transform>> headOrTailPoints;
};

} // namespace battle
