#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class InfoPanelController;

/// The drop-down under the battle tab's options button, which leads to the settings and the guide.
class OptionsMenuView : public Component {
public:
    void OnCreated() override;

private:
    Ref<Button> guideButton, optionButton;
    Ref<InfoPanelController> optionsMenuView;
    FIELDS(guideButton, optionButton, optionsMenuView)
};

} // namespace menu
