/*
 * Connects card views to the app's navigation and dialogs through their shared instances, so that
 * a view need not know about either.
 */
#include "menu/cards/collection/views/CardPopups.h"

#include "app/dialogs/AppUI.h"
#include "app/navigation/NavigationManager.h"

namespace menu {

using app::NavigationManager;
using app::UIScreenName;

// Gives None when no menu is open, so callers can compare the result without a null check.
UIScreenName CurrentMenuName() {
    const Ref<app::UIMenu> menu = NavigationManager::Instance()->CurrentMenu();
    return menu ? menu->Name() : UIScreenName::None;
}

void OpenCardInfo(const TurretItemPtr&, bool, const std::optional<UnlockedTowerViewData>&) {
    // TODO(menu/cards/info): ShowPopup<TurretInfoPopUp>(TurretInfoPopUp)->UpdateView(card, locked, viewData)
}

void OpenCardInfo(const AbilityItemPtr&, bool, const std::optional<UnlockedSkillViewData>&) {
    // TODO(menu/cards/info): ShowPopup<AbilityInfoPopUp>(AbilityInfoPopUp)->UpdateView(card, locked, viewData)
}

void OfferToMerge(Ref<SceneObject>, const UnlockedTowerViewData&) {
    // TODO(menu/cards/merge): TurretMergeTabManager's UpdateButtonPosition(cardObject, viewData)
}

void OfferToMerge(Ref<SceneObject>, const UnlockedSkillViewData&) {
    // TODO(menu/cards/merge): SkillMergeTabManager's UpdateButtonPosition(cardObject, viewData)
}

// The view is passed only for its position, which is reduced to two dimensions to place the popup
// beside the tapped counter.
void ShowStockInfo(RewardType type, const Component& view) {
    app::AppUI::Instance()->ShowRewardPopup(type, Vec2(view.GetTransform()->Position()), 1);
}

} // namespace menu
