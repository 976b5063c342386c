#include "battle/turrets/items/StartingSpots.h"

#include "battle/board/LevelManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace battle {

namespace {
constexpr float kViewRayLength = 1000;
}

LayerMask BoardLayers() {
    return LayerMask::Of({"Ground", "Tile", "Road", "Misc", "Hall", "Tower", "ExtraRange"});
}

Vec3 ViewPointOf(Ref<Camera> camera, Vec3 fallback) {
    if (!camera) return fallback;
    const Ref<Transform> eye = camera->GetTransform();
    const auto hit = Physics::Raycast({eye->Position(), eye->Forward()}, kViewRayLength, BoardLayers());
    return hit ? hit->point : fallback;
}

std::vector<Vec3> NearestFirst(std::vector<Vec3> positions, Vec3 point) {
    std::ranges::stable_sort(positions, {}, [point](Vec3 position) { return SqrDistance(position, point); });
    return positions;
}

std::vector<Vec3> RoadCells() {
    std::vector<Vec3> cells;
    for (const Ref<Transform>& segment : PathManager::Instance()->AllRoadObjects())
        cells.push_back(SnapToCell(segment->Position()));
    return cells;
}

std::vector<Vec3> TowerCells() {
    std::vector<Vec3> cells;
    for (const Ref<BaseTurret>& turret : TurretManager::Instance()->Turrets())
        cells.push_back(SnapToCell(turret->Position()));
    return cells;
}

std::vector<Vec3> RoadsideTiles() {
    std::vector<Vec3> positions;
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles()) {
        if (tile && tile->IsActive() && tile->IsNearRoad() && !tile->IsInMainHall())
            positions.push_back(tile->Position());
    }
    return positions;
}

std::vector<Vec3> CandidateTiles(Vec3 point) {
    std::vector<Vec3> positions = RoadsideTiles();
    if (positions.empty()) {
        for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles())
            positions.push_back(tile->Position());
    }
    return NearestFirst(std::move(positions), point);
}

Vec3 CellBeforeEnd(Vec3 end, Vec3 before) {
    return SnapToCell(end - 0.5f * Normalized(end - before));
}

} // namespace battle
