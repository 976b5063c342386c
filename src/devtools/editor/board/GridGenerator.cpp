/*
 * Rebuilds the board's grid from the two size fields, and finds the cell under a point of the
 * screen. A change in either field, or a call to SetSize, leads to GenerateGrid, which throws the
 * old cells away, adds new ones row by row and then fits the area to its frame. The order of
 * gridPositions matters: its last entry must be the bottom right cell, because Size and FitArea
 * work from it.
 */
#include "devtools/editor/board/GridGenerator.h"

#include "devtools/console/Controls.h"
#include "devtools/editor/board/ItemSlot.h"
#include "engine/ui/pointer/PointerRouter.h"

namespace devtools {

namespace {
constexpr float kFrameMargin = 20;
constexpr float kLargestScale = 1.4f;
} // namespace

REGISTER_COMPONENT(GridGenerator)

void GridGenerator::OnFirstFrame() {
    for (const Ref<InputField>& side : {xInputField, yInputField})
        side->onValueChanged.Subscribe(this, [this](const std::string&) { GenerateGrid(); });
}

void GridGenerator::SetSize(Vec2i size) {
    // Setting the texts silently keeps the grid from being built for each field, once with a new
    // width and an old height. The one call below builds it when both are in place.
    xInputField->SetTextWithoutNotify(std::to_string(size.x));
    yInputField->SetTextWithoutNotify(std::to_string(size.y));
    GenerateGrid();
}

Ref<ItemSlot> GridGenerator::SlotAt(Vec2 screenPoint) const {
    for (const Ref<SceneObject>& hit : PointerRouter::RaycastAll(screenPoint)) {
        // A hit outside the editing area ends the search, so a control that lies over the grid
        // hides the cells beneath it. Hits inside the area that are no slots, such as tiles, are
        // passed over.
        if (!hit->IsInside(editingArea->Owner())) break;
        if (const Ref<ItemSlot> slot = hit->GetComponent<ItemSlot>()) return slot;
    }
    return nullptr;
}

void GridGenerator::GenerateGrid() {
    const std::optional<int> columns = ParseInt(xInputField->GetText());
    const std::optional<int> rows = ParseInt(yInputField->GetText());
    if (!columns || !rows) return; // Still being typed.

    // Positions and cell objects are cleared together, so that the list describes just the cells
    // on show.
    gridPositions.clear();
    gridContainer->DestroyChildren();
    // A number above kMaxSide is cut to 20 here, though the field still shows what was typed. Zero
    // or a negative number gives no cells.
    for (int row = 0; row < std::min(*rows, kMaxSide); ++row) {
        for (int column = 0; column < std::min(*columns, kMaxSide); ++column)
            AddCell({column, row});
    }
    // FitArea divides by the size and reads the last position, so it needs at least one cell.
    if (!gridPositions.empty()) FitArea();
}

void GridGenerator::AddCell(Vec2i position) {
    const Ref<ItemSlot> cell = tileTemplate.Instantiate(gridContainer)->GetComponent<ItemSlot>();
    cell->itemPosition = position;
    cell->Owner()->SetName(fmt::format("Grid-{},{}", position.x, position.y));
    RectTransform::Of(cell)->SetAnchoredPosition(AnchoredPositionOf(position));
    gridPositions.push_back(position);
}

void GridGenerator::FitArea() {
    // In a frame of 1040 by 540, a grid of 10 by 5 cells has room (1000 / 1000, 500 / 500), so the
    // scale is 1. The tighter direction decides, and small grids stop at kLargestScale.
    const Vec2 room = (editingArea->ParentRect()->Size() - 2 * kFrameMargin) / (Vec2(Size()) * kCellSize);
    const float scale = std::min({room.x, room.y, kLargestScale});
    editingArea->SetLocalScale(Vec3(scale));
    // The pivot is the first cell's middle, so the area moves back by half the way to the last
    // cell. For 10 by 5 cells at scale 1 that cell is at (900, -400), and the area goes to (-450,
    // 200).
    editingArea->SetAnchoredPosition(AnchoredPositionOf(gridPositions.back()) * -scale / 2.0f);
}

} // namespace devtools
