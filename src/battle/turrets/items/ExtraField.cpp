/*
 * Handles a piece of land from its first suggested spot to its merging with the board. Init hands
 * the parts to the detector, which answers CanPlace and refreshes the visuals while the piece is
 * moved. TryQualifiedPlacing looks for a starting spot near the end of a path. PlaceItem collects
 * the landing positions, gives them to the GameManager and destroys the piece, whose work is then
 * done.
 */
#include "battle/turrets/items/ExtraField.h"

#include "analytics/AnalyticManager.h"
#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/items/TileExtraField.h"
#include "battle/turrets/items/detectors/ExtraFieldPlacableDetector.h"

#include <algorithm>

namespace battle {

namespace {

/// A straight edge leaves room for as many.
constexpr int kWorthwhileTiles = 3;

/// The path nearest to the first candidate tile, or else the shortest.
const Path* PathToExtend(const std::vector<Vec3>& candidates) {
    const Ref<PathManager> paths = PathManager::Instance();
    if (!candidates.empty()) {
        // A candidate tile whose nearest road belongs to no path falls through to the shortest
        // path.
        if (const Path* near = paths->GetRelatedPathByRoad(paths->GetNearestRoad(candidates.front()))) return near;
    }
    const Path* shortest = nullptr;
    for (const Path& path : paths->Paths()) {
        // The strict comparison keeps the earlier of equals: lengths 5, 3, 3 give the second path.
        if (!path.IsEmpty() && (!shortest || path.road.size() < shortest->road.size())) shortest = &path;
    }
    return shortest;
}

} // namespace

REGISTER_COMPONENT(ExtraField)

void ExtraField::Init() {
    BaseMisc::Init();
    placableDetector->Init(tiles, this);
}

bool ExtraField::CanPlace() {
    return placableDetector->DetectCanPlace();
}

void ExtraField::CheckDetect() {
    placableDetector->RefreshVisuals();
}

Vec3 ExtraField::TryQualifiedPlacing() {
    const Path* path = PathToExtend(CandidateTiles(ViewPointOf(MainCamera())));
    // With fewer than two positions there is no last step to take a direction from, so the piece
    // stays where it is.
    if (!path || path->positions.size() < 2) return Position();
    const Vec3 end = path->positions.back();
    const Vec3 entrance = CellBeforeEnd(end, end - path->LastStep());
    // The entrance is tried first, then the board's tiles. If none of them will do, the entrance
    // is tried again, so that the search does not end on the last tile it visited.
    if (!TrySpot(entrance) && !TryNearestEdge(entrance)) TrySpot(entrance);
    return Position();
}

/// For a path that ends inside the board.
bool ExtraField::TryNearestEdge(Vec3 point) {
    std::vector<Vec3> positions;
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles())
        positions.push_back(tile->Position());
    // The search goes outward from the point and stops at the first success. TrySpot must run
    // before the count, which asks the parts about the spot just tried. Two placeable parts are
    // too few, three are enough.
    return std::ranges::any_of(NearestFirst(std::move(positions), point), [this](Vec3 tile) {
        const auto gained = [](const Ref<TileExtraField>& part) { return part->IsPlacable(); };
        return TrySpot(tile) && std::ranges::count_if(tiles, gained) >= kWorthwhileTiles;
    });
}

Task<> ExtraField::PlaceItem() {
    co_await BaseMisc::PlaceItem();
    // The positions have to be collected before the piece is destroyed, as they come from its
    // parts. The call also logs the use, so a second one would report it twice.
    GameManager::Instance()->SetExtraField(GetPositionTilePlacable());
    Owner()->Destroy();
    app::PlaySfx(EClipType::TilePlace);
}

std::vector<Vec3> ExtraField::GetPositionTilePlacable() {
    std::vector<Vec3> positions;
    for (const Ref<TileExtraField>& tile : tiles) {
        // A part without a landing is left out, and the reported count covers just the parts that
        // did land.
        if (const std::optional<Vec3> landing = tile->CheckPlace(*this)) positions.push_back(*landing);
    }
    HandleAnalyticEvent(static_cast<int>(positions.size()));
    return positions;
}

int ExtraField::GetTileDistance(Vec3 from, Vec3 to) {
    // Steps along x and z, not the straight line, with each axis rounded and height ignored: from
    // (0, 0) to (2.4, -3) is 2 + 3 = 5.
    return std::abs(RoundToInt(to.x - from.x)) + std::abs(RoundToInt(to.z - from.z));
}

void ExtraField::HandleAnalyticEvent(int addedTiles) const {
    using namespace monetization;
    const Ref<PathManager> paths = PathManager::Instance();
    const auto distanceTo = [&](int path) {
        return std::to_string(GetTileDistance(paths->GetEndPosition(path), Position()));
    };
    analytics::AnalyticData values{{"AddedTileCount", std::to_string(addedTiles)}, {"DistanceToRoad1", distanceTo(0)}};
    // Path 1 exists only from two paths on; asking for its end without this test would use an
    // index out of range.
    if (paths->PathCount() > 1) values["DistanceToRoad2"] = distanceTo(1);
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::ExtraFieldUsed, std::move(values));
}

} // namespace battle
