#pragma once

#include "devtools/console/Controls.h"

namespace engine {
class Text;
}

namespace devtools {

/// Lists the log's latest lines, newest first, for as long as its object is shown.
class LogViewer : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    void Refresh();

    Ref<SceneObject> list;
    Prefab rowTemplate;
    Ref<Button> clearButton, closeButton;
    Color infoColor, warningColor, errorColor;
    FIELDS(list, rowTemplate, clearButton, closeButton, infoColor, warningColor, errorColor)

    std::vector<Ref<Text>> rows;
    uint64_t shownRevision = 0;
    double nextRefresh = 0;
};

} // namespace devtools
