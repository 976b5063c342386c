/*
 * Turns the settings of a grid layout into a column count, and from that into the grid's height,
 * the centre of a slot and the range of rows in view. All of these share one row height, cell size
 * plus spacing.
 */
#include "foundation/ui/grid/GridGeometry.h"

#include <algorithm>
#include <cmath>

namespace foundation {

using namespace engine;

namespace {

// The viewport's edges come through two changes of space, and must not bring in a row by a rounding error.
constexpr float kRowTolerance = 0.001f;

int ResolveColumnCount(const GridLayout& grid, float sectionWidth) {
    if (grid.Constraint() == GridConstraint::FixedColumnCount) return std::max(1, grid.ConstraintCount());
    const float spacing = grid.Spacing().x;
    // The last column has no gap after it, so one spacing is added to the width: 320 wide with
    // cells of 100 and gaps of 10 gives 330 / 110 = 3.
    const float fitting = (sectionWidth - grid.Padding().Total().x + spacing) / (grid.CellSize().x + spacing);
    return std::isfinite(fitting) ? std::max(1, FloorToInt(fitting)) : 1;
}

} // namespace

GridGeometry GridGeometry::Of(const GridLayout& grid, float sectionWidth) {
    return {grid.CellSize(), grid.Spacing(), grid.Padding(), ResolveColumnCount(grid, sectionWidth)};
}

float GridGeometry::Height(int slots) const {
    const int rows = RowCount(slots);
    return padding.Total().y + (rows > 0 ? RowHeight() * static_cast<float>(rows) - spacing.y : 0);
}

Vec2 GridGeometry::CenterOf(int slot) const {
    const Vec2 place(slot % columns, slot / columns);
    const Vec2 fromTopLeft = Vec2(padding.left, padding.top) + (cellSize + spacing) * place + cellSize * 0.5f;
    return {fromTopLeft.x, -fromTopLeft.y};
}

GridGeometry::Rows GridGeometry::RowsBetween(float minY, float maxY, int slots) const {
    const int fitting = CeilToInt((maxY - minY) / RowHeight() - kRowTolerance);
    // The default range, 0 to -1, is empty, but `fitting` is still set for the caller's pool size.
    if (slots == 0 || minY > -padding.top || maxY < padding.bottom - Height(slots)) return {.fitting = fitting};

    const auto rowsAbove = [this](float y) { return (-y - padding.top) / RowHeight(); };
    const int lastRow = RowCount(slots) - 1;
    // With rows of 100 and no padding, a view from -250 to -100 gives rows 1 to 2.
    const int first = std::clamp(FloorToInt(rowsAbove(maxY) + kRowTolerance), 0, lastRow);
    const int last = std::clamp(CeilToInt(rowsAbove(minY) - kRowTolerance) - 1, 0, lastRow);
    return {first, std::min(last, first + fitting), fitting};
}

} // namespace foundation
