#pragma once

#include "devtools/editor/EditorTileTypes.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace devtools {

class ToolManager;

/// A tile on the editor's board. It can be dragged to another cell with the draw tool, or while the key A is held.
class EditorDragDrop : public Component, public IDragHandler {
public:
    /// The tile that a press there would hit.
    static Ref<EditorDragDrop> At(Vec2 screenPoint);
    static bool IsDragKeyHeld();

    void Init(const EditorTileColor& color, Ref<ToolManager> tools);
    TileTypesEnum Kind() const { return kind; }
    /// None until it has been dropped on a cell.
    std::optional<Vec2i> ItemLocation() const { return itemLocation; }
    void SetItemLocation(Vec2i cell);
    int QuarterTurns() const { return quarterTurns; }
    void Turn(int quarters);
    /// Holds it over a point of the screen, where it lets presses through. It keeps its cell.
    void Carry(Vec2 screenPoint);

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    TileTypesEnum kind = TileTypesEnum::GROUND;
    Ref<ToolManager> toolManager;
    std::optional<Vec2i> itemLocation;
    int quarterTurns = 0;
    bool isDragged = false;
};

} // namespace devtools
