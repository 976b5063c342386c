/*
 * Holds the one current tool, which the other tools read in order to know whether a press is meant
 * for them.
 */
#pragma once

#include "devtools/Prelude.h"
#include "engine/ui/controls/Button.h"

namespace devtools {

// The values serve as indices into the button array in ButtonOf, so a new tool needs a button at
// the same place there.
ENUM(ToolTypes, DRAW = 0, ERASE = 1, ROTATE = 2, INSTANT_PLACE = 3)

/// Knows which tool the designer holds, and lights its button.
class ToolManager : public Component {
public:
    ToolTypes CurrentToolType() const { return currentToolType; }
    // Takes effect without a log line, and may be given the tool that is already current.
    void SetCurrentToolType(ToolTypes tool);
    void OnToolButtonClicked(ToolTypes tool);

    void OnCreated() override;

private:
    Ref<Button> ButtonOf(ToolTypes tool) const;

    Ref<Button> DrawButton, EraseButton, RotateButton, InstantPlaceButton;
    Color currentColor, idleColor;
    FIELDS(DrawButton, EraseButton, RotateButton, InstantPlaceButton, currentColor, idleColor)

    ToolTypes currentToolType = ToolTypes::DRAW;
};

} // namespace devtools
