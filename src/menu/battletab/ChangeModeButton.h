#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

class ChangeModeAction;

/// The face of the mode switch, which shows the mode that it leads to. It also puts each new mode into force.
class ChangeModeButton : public Component {
public:
    void InitView();
    bool IsNormalMode() const { return isNormalMode; }

private:
    void OnModeChanged();

    Ref<Image> normalModeIcon, epicModeIcon;
    Ref<Image> backGroundColor;
    Ref<Text> modeText;
    Ref<ChangeModeAction> changeMode;
    /// Says that the chapters on show are the epic ones.
    Ref<SceneObject> epicView;
    FIELDS(normalModeIcon, epicModeIcon, backGroundColor, modeText, changeMode, epicView)

    bool isInit = false;
    bool isNormalMode = true;
};

} // namespace menu
