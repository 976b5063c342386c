#include "engine/ui/layout/GridLayout.h"

#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(GridLayout)

namespace {

constexpr float kTolerance = 0.01f;

int DivideUp(int count, int divisor) {
    return (count + divisor - 1) / divisor;
}

} // namespace

GridConstraint GridLayout::Constraint() const {
    if (columns > 0) return GridConstraint::FixedColumnCount;
    return rows > 0 ? GridConstraint::FixedRowCount : GridConstraint::Flexible;
}

void GridLayout::SetConstraint(GridConstraint constraint, int count) {
    SetAndMarkLayout(columns, constraint == GridConstraint::FixedColumnCount ? count : 0);
    SetAndMarkLayout(rows, constraint == GridConstraint::FixedRowCount ? count : 0);
}

Vec2i GridLayout::CellCounts(int childCount) const {
    int across = columns;
    if (Constraint() == GridConstraint::FixedRowCount) across = DivideUp(childCount, rows);
    if (Constraint() == GridConstraint::Flexible) {
        const int fitting = FloorToInt((InnerSize(kHorizontal) + spacing.x + kTolerance) / (cellSize.x + spacing.x));
        across = std::min(fitting, childCount);
    }
    across = std::max(across, 1);
    return {across, DivideUp(childCount, across)};
}

float GridLayout::Extent(Axis axis, int cellCount) const {
    return cellCount > 0 ? float(cellCount) * (cellSize[axis] + spacing[axis]) - spacing[axis] : 0;
}

SizeRequest GridLayout::Measure(Axis axis) const {
    const int count = int(ArrangedChildren().size());
    const float border = Padding().Total()[axis];
    if (axis == kHorizontal && Constraint() == GridConstraint::Flexible) {
        return {Extent(axis, 1) + border, Extent(axis, count) + border};
    }
    const float size = Extent(axis, CellCounts(count)[axis]) + border;
    return {size, size};
}

void GridLayout::Arrange(Axis axis) {
    const std::vector<RectTransform*> children = ArrangedChildren();
    const Vec2i counts = CellCounts(int(children.size()));
    for (int i = 0; i < int(children.size()); ++i) {
        const int cell = axis == kHorizontal ? i % counts.x : i / counts.x;
        const int inRow = std::min(counts.x, int(children.size()) - i / counts.x * counts.x);
        const float first =
            AlignedStart(axis, Extent(axis, alignsLastRow && axis == kHorizontal ? inRow : counts[axis]));
        children[i]->DriveSpan(axis, first + float(cell) * (cellSize[axis] + spacing[axis]), cellSize[axis]);
    }
}

} // namespace engine
