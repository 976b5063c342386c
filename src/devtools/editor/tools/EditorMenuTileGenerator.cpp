/*
 * Fills the palette on the first frame with one button for each entry of the tile asset, and
 * passes a clicked entry on to whichever tool is current at that moment. The draw tool gets a
 * hover item at once, while the instant tool just remembers the kind for later presses.
 */
#include "devtools/editor/tools/EditorMenuTileGenerator.h"

#include "devtools/editor/HoverItemManager.h"
#include "devtools/editor/tools/InstantDrawTool.h"
#include "devtools/editor/tools/ToolManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace devtools {

REGISTER_COMPONENT(EditorMenuTileGenerator)

void EditorMenuTileGenerator::OnFirstFrame() {
    for (const EditorTileColor& color : editorTileTypes->editorTileColor)
        AddButton(color);
}

void EditorMenuTileGenerator::AddButton(const EditorTileColor& color) {
    const Ref<SceneObject> button = buttonTemplate.Instantiate(parent);
    button->SetName(EnumName(color.tileTypes));
    button->GetComponentInChildren<Icon>()->SetSprite(color.image);
    button->GetComponentInChildren<Text>()->SetText(color.label);
    // The entry is captured by copy, so each button keeps its own one after the loop has moved on.
    button->GetComponent<Button>()->onClick.Subscribe(this, [this, color] { Choose(color); });
}

// With the erase or rotate tool in hand a click has no effect, and the choice is not kept for
// later.
void EditorMenuTileGenerator::Choose(const EditorTileColor& color) {
    if (toolManager->CurrentToolType() == ToolTypes::DRAW) tileManager->CreateHoverItem(color);
    if (toolManager->CurrentToolType() == ToolTypes::INSTANT_PLACE) instantDrawTool->SetTileColor(color);
}

} // namespace devtools
