#pragma once

#include "app/navigation/UIPopup.h"
#include "data/enums/CardTypes.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class BoosterGuideTab;
class EnemyGuideTab;
class TabButtonView;

ENUM(GuidePanelType, ClassType = 0, Booster = 1)

/// The guide to the game's enemies, bosses and boosters. It reopens on the page that was last shown.
class GuidePopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::GuidePopup; }
    void Show(ScreenDataPtr data) override;
    void SelectTab(GuidePanelType panel) { OpenPage(static_cast<size_t>(panel)); }
    void OnCreated() override;

private:
    void OpenPage(size_t page);

    Ref<Button> backButton;
    Ref<EnemyGuideTab> enemyTab, bossTab;
    Ref<BoosterGuideTab> boosterTab;
    std::vector<Ref<TabButtonView>> tabButtons;
    std::vector<Ref<SceneObject>> panels;
    FIELDS(backButton, enemyTab, bossTab, boosterTab, tabButtons, panels)
};

} // namespace menu
