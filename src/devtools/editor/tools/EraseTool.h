#pragma once

#include "devtools/Prelude.h"

namespace devtools {

class HoverItemManager;
class ToolManager;

/// Removes the topmost tile under a press.
class EraseTool : public Component {
public:
    void OnFrame() override;

private:
    Ref<ToolManager> toolManager;
    Ref<HoverItemManager> tileManager;
    FIELDS(toolManager, tileManager)
};

} // namespace devtools
