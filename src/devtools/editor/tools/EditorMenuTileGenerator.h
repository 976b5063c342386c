#pragma once

#include "devtools/editor/EditorTileTypes.h"

namespace devtools {

class HoverItemManager;
class InstantDrawTool;
class ToolManager;

/// Makes the palette: a button for each kind of tile, which hands that kind to the current tool.
class EditorMenuTileGenerator : public Component {
public:
    void OnFirstFrame() override;

private:
    void AddButton(const EditorTileColor& color);
    void Choose(const EditorTileColor& color);

    Asset<EditorTileTypes> editorTileTypes;
    Prefab buttonTemplate;
    Ref<SceneObject> parent;
    Ref<ToolManager> toolManager;
    Ref<HoverItemManager> tileManager;
    Ref<InstantDrawTool> instantDrawTool;
    FIELDS(editorTileTypes, buttonTemplate, parent, toolManager, tileManager, instantDrawTool)
};

} // namespace devtools
