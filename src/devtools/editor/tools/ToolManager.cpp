/*
 * Keeps the current tool and the colours of the four buttons in step. Clicks and calls from other
 * tools both end in SetCurrentToolType, which recolours all the buttons.
 */
#include "devtools/editor/tools/ToolManager.h"

#include "engine/ui/Image.h"

namespace devtools {

REGISTER_COMPONENT(ToolManager)

void ToolManager::OnCreated() {
    for (const ToolTypes tool : EnumValues<ToolTypes>())
        ButtonOf(tool)->onClick.Subscribe(this, [this, tool] { OnToolButtonClicked(tool); });
    // Colours the buttons for the starting tool, before any click.
    SetCurrentToolType(currentToolType);
}

void ToolManager::SetCurrentToolType(ToolTypes tool) {
    currentToolType = tool;
    for (const ToolTypes other : EnumValues<ToolTypes>())
        ButtonOf(other)->GetComponent<Image>()->SetColor(other == tool ? currentColor : idleColor);
}

void ToolManager::OnToolButtonClicked(ToolTypes tool) {
    if (tool == currentToolType) return;
    SetCurrentToolType(tool);
    Log::Info(fmt::format("Tool changed to: {}", tool));
}

Ref<Button> ToolManager::ButtonOf(ToolTypes tool) const {
    // The array must follow the numeric values of ToolTypes: ROTATE is 2 and so picks
    // RotateButton. A value beyond the array makes at() throw.
    return std::array{DrawButton, EraseButton, RotateButton, InstantPlaceButton}.at(static_cast<size_t>(tool));
}

} // namespace devtools
