#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace features {
class QuestHubUI;
} // namespace features

namespace menu {

/// A container for the menu's right side, which holds the quest hub.
class RightUI : public app::UIMenu {
public:
    void InitView();

private:
    Ref<features::QuestHubUI> questHubUI;
    FIELDS(questHubUI)
};

} // namespace menu
