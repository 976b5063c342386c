#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace menu {

class QuestHubUI;

/// A container for the menu's right side, which holds the quest hub.
class RightUI : public app::UIMenu {
public:
    void InitView();

private:
    Ref<QuestHubUI> questHubUI;
    FIELDS(questHubUI)
};

} // namespace menu
