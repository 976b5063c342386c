/*
 * Keeps one piece of cliff on each side where a board cell borders an empty one. Fit can run again
 * whenever the board grows, because pieces remembers which sides are dressed: those stay, covered
 * ones are destroyed, and only new ones pass through NextOrnament and Dress. The two counters run
 * on between calls, so the spacing of ornaments carries over.
 */
#include "battle/board/IslandRim.h"

#include "battle/board/CellVariation.h"
#include "battle/ground/BoardGeometry.h"

#include <algorithm>

namespace battle {

namespace {

const Vec2i kOutward[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
constexpr int kNearSide = 2;
constexpr size_t kFallSpacing = 4;

/// The camera never turns, and sees only the cliffs towards -z and -x.
bool FacesCamera(int turns) {
    return turns >= kNearSide;
}

} // namespace

REGISTER_COMPONENT(IslandRim)

void IslandRim::Fit(const std::vector<Vec2i>& cells, WeatherType weather) {
    const auto themed = std::ranges::find(ornamentSets, weather, &OrnamentSet::weatherType);
    const auto isOpen = [&](Vec2i cell) { return std::ranges::find(cells, cell) == cells.end(); };
    for (const Vec2i& cell : cells) {
        for (int turns = 0; turns < std::ssize(kOutward); ++turns) {
            const Side side{cell.x, cell.y, turns};
            const Vec2i beyond = cell + kOutward[turns];
            if (!isOpen(beyond)) {
                if (const auto covered = pieces.extract(side)) covered.mapped()->Destroy();
                continue;
            }
            if (pieces.contains(side)) continue;
            // Two sides that meet in a nook would put their ornaments in the same place.
            const bool hasRoom = isOpen(beyond + kOutward[(turns + 1) % 4]) && isOpen(beyond + kOutward[turns]);
            // Side 0 of cell (0, 0) needs (1, 1) and (0, 2) open. If only (1, 1) has a tile, that
            // tile's side 3 faces the same gap but checks (0, 2) and (-1, 1), so it may still be
            // adorned.
            const bool isAdorned = hasRoom && themed != ornamentSets.end();
            pieces[side] = Dress(side, isAdorned ? NextOrnament(*themed, turns) : Prefab());
        }
    }
}

Prefab IslandRim::NextOrnament(const OrnamentSet& set, int turns) {
    // Only near sides of a set with falls are counted here: with a spacing of 4, counts 0, 4 and 8
    // take falls 0, 1 and 2, wrapped by the set's size.
    if (turns == kNearSide && !set.falls.empty() && nearSides++ % kFallSpacing == 0)
        return set.falls[nearSides / kFallSpacing % set.falls.size()];
    if (set.ornaments.empty() || roomySides++ % ornamentSpacing != 0) return {};
    return set.ornaments[roomySides / ornamentSpacing % set.ornaments.size()];
}

Ref<SceneObject> IslandRim::Dress(const Side& side, const Prefab& ornament) const {
    const auto [x, z, turns] = side;
    const Vec3 middle = CellCenter({x, z}) + CellCenter(kOutward[turns]) / 2.0f;
    const Quat facing = Euler(0, 90.0f * turns, 0);
    const Ref<SceneObject> piece = pieceTemplate.Instantiate(middle, facing, Owner());
    // The choice depends on cell and side alone, so a rebuilt rim gets the same cliff there. The
    // list must not be empty, as its size is the divisor.
    if (FacesCamera(turns)) cliffs[VariationOf({x, z + turns}) % cliffs.size()].Instantiate(middle, facing, piece);
    if (ornament) ornament.Instantiate(middle, facing, piece);
    return piece;
}

} // namespace battle
