#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Camera;
}

namespace battle {

// What the searches for a new item's first spot have in common.

/// The layers of what makes up the board, as against what walks or hovers over it.
LayerMask BoardLayers();
/// The point of the board that the camera looks at.
Vec3 ViewPointOf(Ref<Camera> camera, Vec3 fallback = Vec3(0));
/// Equal distances keep their order.
std::vector<Vec3> NearestFirst(std::vector<Vec3> positions, Vec3 point);
/// The centre of every cell of road, at height 0.
std::vector<Vec3> RoadCells();
/// The cell of every placed tower, at height 0.
std::vector<Vec3> TowerCells();
/// The tiles next to a road, also those on which something stands.
std::vector<Vec3> RoadsideTiles();
/// The roadside tiles, or all tiles when there are none, nearest to the point first.
std::vector<Vec3> CandidateTiles(Vec3 point);
/// The cell half a step back from `end`, towards `before`.
Vec3 CellBeforeEnd(Vec3 end, Vec3 before);

} // namespace battle
