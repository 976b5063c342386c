#pragma once

#include "engine/ui/Placement.h"
#include "engine/ui/layout/GridLayout.h"

namespace foundation {

/// Where the slots of a grid lie. They are numbered row by row from the top left; y is 0 at the top edge and negative
/// below it.
struct GridGeometry {
    struct Rows {
        int first = 0;
        int last = -1;
        /// How many the viewport's height holds, rounded up.
        int fitting = 0;
    };

    engine::Vec2 cellSize{0};
    engine::Vec2 spacing{0};
    engine::Insets padding;
    int columns = 1;

    static GridGeometry Of(const engine::GridLayout& grid, float sectionWidth);

    float RowHeight() const { return cellSize.y + spacing.y; }
    int RowCount(int slots) const { return (slots + columns - 1) / columns; }
    float Height(int slots) const;
    engine::Vec2 CenterOf(int slot) const;
    /// The rows between two heights; none when those lie wholly above or below the cells. Needs a positive row height.
    Rows RowsBetween(float minY, float maxY, int slots) const;

    bool operator==(const GridGeometry&) const = default;
};

} // namespace foundation
