#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

/// A panel that explains something. While it covers the page, the pages cannot be swiped; it closes by its back button,
/// or with its page.
class QuestPanelUI : public app::UIMenu {
public:
    void InitView();
    void OnButtonClick();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<SceneObject> root;
    Ref<Button> backButton;
    FIELDS(root, backButton)
};

/// A button in the quest area, and the panel that it opens.
class QuestUI : public app::UIMenu {
public:
    void InitView();
    void OnButtonClick();
    bool IsPanelOpen() const { return panel->IsActiveSelf(); }

private:
    Ref<Button> questButton;
    Ref<SceneObject> panel;
    Ref<QuestPanelUI> questPanelUI;
    FIELDS(questButton, panel, questPanelUI)
};

/// A side button that shows and hides the quest area, which a touch beside it hides too. These three views only switch
/// objects; they hold no quests.
class QuestHubUI : public app::UIMenu {
public:
    void InitView();
    void OnButtonClick();

    void OnFrame() override;
    void OnDisabled() override;

private:
    Ref<Button> questHubButton;
    Ref<SceneObject> questAreaObject;
    std::vector<Ref<QuestUI>> topics;
    FIELDS(questHubButton, questAreaObject, topics)
};

} // namespace menu
