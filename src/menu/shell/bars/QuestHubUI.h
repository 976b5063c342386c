#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

/// The panel that explains the quests; its back button closes it.
class QuestPanelUI : public app::UIMenu {
public:
    void InitView();
    void OnButtonClick();

private:
    Ref<SceneObject> root;
    Ref<Button> backButton;
    FIELDS(root, backButton)
};

/// The button in the quest area that opens the panel.
class QuestUI : public app::UIMenu {
public:
    void InitView();
    void OnButtonClick();

private:
    Ref<Button> questButton;
    Ref<SceneObject> panel;
    Ref<QuestPanelUI> questPanelUI;
    FIELDS(questButton, panel, questPanelUI)
};

/// A side button that shows and hides the quest area. These three views only switch objects; they hold no quests.
class QuestHubUI : public app::UIMenu {
public:
    void InitView();
    void OnButtonClick();

private:
    Ref<Button> questHubButton;
    Ref<SceneObject> questAreaObject;
    Ref<QuestUI> questUI;
    FIELDS(questHubButton, questAreaObject, questUI)

    bool isActive = false;
};

} // namespace menu
