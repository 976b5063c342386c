/*
 * Computes grid cells from the size of a parent and shares the result between grids. OnLateFrame
 * watches the parent and calls AdjustCellSize on a change; anchor grids divide their own parent,
 * while followers ask the static Instance of their anchors for CardSize. What triggers a follower
 * is still the size of its own parent.
 */
#include "menu/cards/collection/layout/ResponsiveGrids.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/GridLayout.h"

namespace menu {

REGISTER_COMPONENT(ResponsiveGrid)
REGISTER_COMPONENT(GridAnchors)
REGISTER_COMPONENT(DynamicGridAnchors)
REGISTER_COMPONENT(ResourcesDynamicGridAnchors)
REGISTER_COMPONENT(SelectedAbilityDynamicAnchors)
REGISTER_COMPONENT(DynamicGridSize)
REGISTER_COMPONENT(MergeDynamicGridSize)
REGISTER_COMPONENT(ResourcesDynamicGridSize)

namespace {
constexpr float kEnlargement = 3;
constexpr float kMergeCardInset = 20;
} // namespace

void ResponsiveGrid::OnLateFrame() {
    // The stored size starts out empty, so the first frame counts as a change.
    if (lastParentSize == parentRect->Size()) return;
    AdjustCellSize();
    lastParentSize = parentRect->Size();
}

// Counts below 1 are read as 1, which keeps the divisor positive. With 4 columns, a width of 430,
// a total padding of 20 and a spacing of 10, there are 3 gaps and a card is (430 - 20 - 30) / 4 =
// 95 wide.
Vec2 GridAnchors::CardSize() const {
    const Vec2 cells(std::max(1, columns), std::max(1, rows));
    const Vec2 gaps = gridLayoutGroup->Spacing() * (cells - 1.0f);
    return (parentRect->Size() - gridLayoutGroup->Padding().Total() - gaps) / cells;
}

void GridAnchors::AdjustCellSize() {
    gridLayoutGroup->SetCellSize(CardSize());
}

void DynamicGridAnchors::AdjustCellSize() {
    // Only the cells are enlarged; CardSize() stays unscaled for the followers.
    gridLayoutGroup->SetCellSize(isUsedHereOnly ? CardSize() * kEnlargement : CardSize());
}

ResourcesDynamicGridAnchors::ResourcesDynamicGridAnchors() {
    columns = 4;
    rows = 1;
}

void DynamicGridSize::AdjustCellSize() {
    if (const auto anchors = DynamicGridAnchors::Instance) gridLayoutGroup->SetCellSize(anchors->CardSize());
}

void MergeDynamicGridSize::AdjustCellSize() {
    if (const auto anchors = DynamicGridAnchors::Instance)
        gridLayoutGroup->SetCellSize(anchors->CardSize() - kMergeCardInset);
}

void ResourcesDynamicGridSize::AdjustCellSize() {
    if (const auto anchors = ResourcesDynamicGridAnchors::Instance) gridLayoutGroup->SetCellSize(anchors->CardSize());
}

} // namespace menu
