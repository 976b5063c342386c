#pragma once

#include "devtools/editor/EditorTileTypes.h"

namespace devtools {

class HoverItemManager;
class ToolManager;

/// Puts the chosen kind of tile on every cell that a press touches, unless the drag key is held. A right click goes
/// back to the draw tool.
class InstantDrawTool : public Component {
public:
    void SetTileColor(const EditorTileColor& color) { currentKind = color.tileTypes; }

    void OnFrame() override;

private:
    void DrawAt(Vec2 screenPoint);

    Ref<ToolManager> toolManager;
    Ref<HoverItemManager> tileManager;
    FIELDS(toolManager, tileManager)

    std::optional<TileTypesEnum> currentKind;
    /// The press began on the grid.
    bool isDrawing = false;
};

} // namespace devtools
