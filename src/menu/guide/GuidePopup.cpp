#include "menu/guide/GuidePopup.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "data/enums/CardTypes.h"
#include "engine/ui/controls/Button.h"
#include "menu/guide/BoosterGuideTab.h"
#include "menu/guide/EnemyGuideTab.h"
#include "menu/guide/TabButtonView.h"

namespace menu {

REGISTER_COMPONENT(GuidePopup)

void GuidePopup::OnCreated() {
    SelectTab(GuidePanelType::ClassType);
    for (size_t page = 0; page < tabButtons.size(); ++page) {
        tabButtons[page]->GetButton()->onClick.Subscribe(this, [this, page] {
            OpenPage(page);
            app::PlaySfx(EClipType::StandardBtn);
        });
    }
    backButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void GuidePopup::Show(ScreenDataPtr) {
    enemyTab->UpdateView(EnemyGuideTabType::Enemy);
    bossTab->UpdateView(EnemyGuideTabType::Boss);
    boosterTab->UpdateView();
}

void GuidePopup::OpenPage(size_t page) {
    for (size_t i = 0; i < panels.size(); ++i)
        panels[i]->SetActive(i == page);
    for (size_t i = 0; i < tabButtons.size(); ++i)
        tabButtons[i]->UpdateView(i == page && page < panels.size() ? TabButtonState::Selected
                                                                    : TabButtonState::Unselected);
}

} // namespace menu
