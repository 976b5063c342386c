#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// The same cell always looks the same, also on a resumed board.
inline uint32_t VariationOf(Vec2i cell) {
    return static_cast<uint32_t>(Rng(static_cast<uint64_t>(int64_t{cell.x} * 1021 + cell.y)).NextBits());
}

} // namespace battle
