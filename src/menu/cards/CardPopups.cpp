/*
 * Leads from a card to the popup or merge screen that deals with it, and shows small notices. The
 * overloads pick the target by the kind of card, so callers need not know the screens.
 */
#include "menu/cards/CardPopups.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "menu/cards/cardinfo/AbilityInfoPopUp.h"
#include "menu/cards/cardinfo/TurretInfoPopUp.h"
#include "menu/cards/merge/SkillMergeTabManager.h"
#include "menu/cards/merge/TurretMergeTabManager.h"

namespace menu {

using app::NavigationManager;
using app::UIScreenName;

// Gives None when there is no current menu, which spares callers the null check.
UIScreenName CurrentMenuName() {
    const Ref<app::UIMenu> menu = NavigationManager::Instance()->CurrentMenu();
    return menu ? menu->Name() : UIScreenName::None;
}

// The popup is shown first, as UpdateView fills the instance that ShowPopup returns.
void OpenCardInfo(const TurretItemPtr& card, bool locked) {
    NavigationManager::Instance()->ShowPopup<TurretInfoPopUp>(UIScreenName::TurretInfoPopUp)->UpdateView(card, locked);
}

void OpenCardInfo(const AbilityItemPtr& card, bool locked) {
    NavigationManager::Instance()
        ->ShowPopup<AbilityInfoPopUp>(UIScreenName::AbilityInfoPopUp)
        ->UpdateView(card, locked);
}

// Call it only while the turret merge screen is the current menu, as the cast result is used at
// once.
void OfferToMerge(Ref<SceneObject> cardObject, const UnlockedTowerViewData& viewData) {
    const auto screen = NavigationManager::Instance()->CurrentMenu().As<TurretMergeTabManager>();
    screen->UpdateButtonPosition(cardObject, viewData.TurretItem);
}

// Needs the skill merge screen as the current menu.
void OfferToMerge(Ref<SceneObject> cardObject, const UnlockedSkillViewData& viewData) {
    const auto screen = NavigationManager::Instance()->CurrentMenu().As<SkillMergeTabManager>();
    screen->UpdateButtonPosition(cardObject, viewData.AbilityItem);
}

void ShowSuccessToast(std::string_view key) {
    app::ShowToast(Localize(key), Color::Green());
}

void ShowStockInfo(RewardType type, const Component& view) {
    app::AppUI::Instance()->ShowRewardPopup(type, Vec2(view.GetTransform()->Position()), 1);
}

} // namespace menu
