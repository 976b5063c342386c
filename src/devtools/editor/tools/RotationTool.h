#pragma once

#include "devtools/Prelude.h"

namespace devtools {

class ToolManager;

/// Gives the topmost tile under a press a quarter turn.
class RotationTool : public Component {
public:
    void OnFrame() override;

private:
    Ref<ToolManager> toolManager;
    FIELDS(toolManager)
};

} // namespace devtools
