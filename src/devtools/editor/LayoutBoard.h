#pragma once

#include "devtools/editor/LayoutDraft.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace devtools {

ENUM(ToolTypes, DRAW = 0, ERASE = 1, ROTATE = 2, INSTANT_PLACE = 3)

/// A kind of tile in the editor's palette; `mark` is its character in a map, then that of its turned form.
struct EditorTileColor {
    std::string name;
    std::string mark;
    Color color;
    FIELDS(name, mark, color)
};

/// Shows a draft as a grid and applies the tool to the cells touched. `DRAW` places with a tap and moves with a drag;
/// `INSTANT_PLACE` fills every cell that the finger crosses.
class LayoutBoard : public Component, public IPointerClickHandler, public IDragHandler {
public:
    LayoutDraft draft;
    ToolTypes tool = ToolTypes::DRAW;
    char mark = LayoutDraft::kGround;

    const std::vector<EditorTileColor>& Palette() const { return palette; }
    /// Due after the draft's size has changed.
    void GenerateGrid();

    void OnPointerClick(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    std::optional<LayoutDraft::Cell> CellAt(Vec2 screenPoint) const;
    LayoutDraft::Cell CellOf(int index) const { return {index % draft.Columns(), index / draft.Columns()}; }
    void ApplyTool(Vec2 screenPoint);
    void Show() const;

    Prefab tileTemplate;
    std::vector<EditorTileColor> palette;
    Color emptyColor;
    FIELDS(tileTemplate, palette, emptyColor)

    std::vector<Ref<SceneObject>> cells;
};

} // namespace devtools
