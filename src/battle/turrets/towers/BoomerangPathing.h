#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// Measures straight runs of road on the board's grid.
class BoomerangPathing {
public:
    /// How many road cells follow the origin's cell in that direction; nothing when the next cell is no road.
    static std::optional<int> TryGetOutboundTileCount(Vec3 origin, Vec3 forward);
    /// The quarter turn from +z that faces the longest run; nothing when no road lies beside the origin's cell.
    static std::optional<int> TryFindBestRotation(Vec3 origin);
    static Vec2i ToGrid(Vec3 position);
    /// One step on the grid, which may be diagonal or zero.
    static Vec2i GetCardinalDirection(Vec3 forward);
};

} // namespace battle
