#include "menu/frame/WholeScreenMenu.h"

#include "app/NavigationManager.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/frame/pager/MainMenuUIMenu.h"

namespace menu {

void WholeScreenMenu::HidePersistentNavigation() {
    const Ref<Component> bars[] = {BottomMenuUI::Instance(), HeaderUI::Find()};
    for (const Ref<Component>& bar : bars) {
        if (!bar || !bar->Owner()->IsActiveSelf()) continue;
        hiddenBars.push_back(bar->Owner());
        bar->Owner()->SetActive(false);
    }
}

void WholeScreenMenu::RestorePersistentNavigation() {
    for (const Ref<SceneObject>& bar : std::exchange(hiddenBars, {})) {
        if (bar) bar->SetActive(true);
    }
}

void WholeScreenMenu::ReturnTo(int page) {
    app::NavigationManager::Instance()->ShowMenu(app::UIScreenName::MainMenu);
    if (const Ref<MainMenuUIMenu> pager = MainMenuUIMenu::Instance()) pager->ChangePageImmediateNotify(page);
}

} // namespace menu
