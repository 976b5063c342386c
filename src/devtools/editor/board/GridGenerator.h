#pragma once

#include "devtools/Prelude.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/InputField.h"

namespace devtools {

class ItemSlot;

/// Lays out the cells of the size that the designer types, and scales the editing area so that they fill its frame.
class GridGenerator : public SceneSingleton<GridGenerator> {
public:
    static constexpr int kMaxSide = 20;
    static constexpr float kCellSize = 100;

    /// Rows grow downwards.
    static Vec2 AnchoredPositionOf(Vec2i cell) { return Vec2(cell.x, -cell.y) * kCellSize; }

    /// Columns and rows.
    Vec2i Size() const { return gridPositions.empty() ? Vec2i(0) : gridPositions.back() + 1; }
    /// Fills in the size fields too.
    void SetSize(Vec2i size);
    const std::vector<Vec2i>& GetGridPositions() const { return gridPositions; }
    /// Of two cells that share the point, the later one. None where a control covers the grid.
    Ref<ItemSlot> SlotAt(Vec2 screenPoint) const;

    void OnFirstFrame() override;

private:
    void GenerateGrid();
    void AddCell(Vec2i position);
    void FitArea();

    Prefab tileTemplate;
    Ref<InputField> xInputField, yInputField;
    Ref<SceneObject> gridContainer;
    /// Holds the cells and the tiles; its pivot is the middle of the first cell.
    Ref<RectTransform> editingArea;
    FIELDS(tileTemplate, xInputField, yInputField, gridContainer, editingArea)

    std::vector<Vec2i> gridPositions;
};

} // namespace devtools
