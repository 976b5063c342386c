#include "battle/turrets/composable/placement/HeadwindPlacementStrategy.h"

#include "battle/ground/BoardGeometry.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/towers/BaseTurret.h"

#include <algorithm>

namespace battle {

namespace {

/// Whether the road comes straight at the tower over the two cells before it.
bool IsMetHeadOn(const BaseTurret& turret) {
    const Vec3 wind = turret.GetTransform()->Forward();
    const Vec2i near = CellOf(turret.Position() + wind), far = CellOf(turret.Position() + 2.0f * wind);
    return std::ranges::any_of(PathManager::Instance()->Paths(), [&](const Path& path) {
        std::vector<Vec2i> cells;
        for (const Ref<Transform>& segment : path.Segments())
            cells.push_back(CellOf(segment->Position()));
        return !std::ranges::search(cells, std::array{near, far}).empty();
    });
}

} // namespace

REGISTER_COMPONENT(HeadwindPlacementStrategy)

std::optional<Vec3> HeadwindPlacementStrategy::TryFindPlacement(BaseTurret& turret) {
    const Vec3 start = turret.Position();
    for (const Vec3& tile : CandidateTiles(ViewPointOf(turret.MainCamera()))) {
        turret.SetPlacementPosition(tile);
        turret.CheckDetect(); // which also turns it to the road
        if (turret.CanPlace() && IsMetHeadOn(turret)) return tile;
    }
    turret.SetPlacementPosition(start);
    return std::nullopt;
}

} // namespace battle
