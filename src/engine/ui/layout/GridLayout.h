#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

ENUM(GridConstraint, Flexible = 0, FixedColumnCount = 1, FixedRowCount = 2)

/// Puts children into equal cells, row by row from the top left. In a template, `columns="3"` or `rows="1"` sets the
/// constraint; with neither, a row holds as many as fit.
class GridLayout : public LayoutGroup {
public:
    Vec2 CellSize() const { return cellSize; }
    void SetCellSize(Vec2 value) { SetAndMarkLayout(cellSize, value); }
    Vec2 Spacing() const { return spacing; }
    void SetSpacing(Vec2 value) { SetAndMarkLayout(spacing, value); }
    GridConstraint Constraint() const;
    int ConstraintCount() const { return columns > 0 ? columns : rows; }
    void SetConstraint(GridConstraint constraint, int count);

    SizeRequest Measure(Axis axis) const override;
    void Arrange(Axis axis) override;

private:
    /// Columns and rows in use.
    Vec2i CellCounts(int childCount) const;
    float Extent(Axis axis, int cellCount) const;

    Vec2 cellSize{100};
    Vec2 spacing{0};
    int columns = 0;
    int rows = 0;
    /// A last row that is not full is aligned on its own, instead of starting under the first column.
    bool alignsLastRow = false;
    FIELDS(cellSize, spacing, columns, rows, alignsLastRow)
};

} // namespace engine
