/*
 * Compares what a step needs with the page and popups now on screen; nothing is cached, so callers
 * can poll it.
 */
#include "tutorial/menu/StepContext.h"

#include "app/navigation/UIPopup.h"
#include "menu/frame/pager/MainMenuUIMenu.h"

namespace tutorial {

bool StepContext::IsContextValid() const {
    if (requiredPage && menu::MainMenuUIMenu::Instance()->GetCurrentPage() != *requiredPage) return false;
    if (requiredPopup && !app::NavigationManager::Instance()->IsOpenPopup(*requiredPopup)) return false;
    return !IsPopupInTheWay();
}

bool StepContext::IsPopupInTheWay() const {
    const auto popups = app::NavigationManager::Instance()->PopupList();
    // Without a required popup the comparison is true for any name, so every open popup is in the
    // way. Otherwise only the last in the list counts.
    return !popups.empty() && popups.back()->Name() != requiredPopup;
}

} // namespace tutorial
