/*
 * Keeps two locks on the menu: a gate over the screen that decides which touches pass, and a flag
 * that keeps swiping and the tabs off. The gate changes from step to step, while the flag holds
 * from LockNavigation to UnlockNavigation, so freeing the touches does not free navigation.
 */
#include "tutorial/menu/MenuInputLock.h"

#include "engine/ui/RectTransform.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "tutorial/focus/TutorialClickGate.h"

namespace tutorial {
namespace {

void SetNavigation(bool isOn) {
    menu::MainMenuUIMenu::Instance()->SetScroll(isOn);
    menu::BottomMenuUI::Instance()->SetTabsInteractable(isOn);
}

} // namespace

REGISTER_COMPONENT(MenuInputLock)

void MenuInputLock::FreeTouches() {
    clickGate->Allowed = {};
    clickGate->SetActive(false);
}

void MenuInputLock::BlockTouches(bool passThroughPopups) {
    clickGate->Allowed = {};
    clickGate->BlockAll = true;
    clickGate->PassThroughPopups = passThroughPopups;
    clickGate->SetActive(true);
    // AllowOnly may have switched the tabs on for the step before, so they are shut again here.
    ApplyNavigationLock();
}

void MenuInputLock::AllowOnly(Ref<RectTransform> target) {
    clickGate->Allowed = target;
    clickGate->BlockAll = false;
    clickGate->PassThroughPopups = false;
    clickGate->SetActive(true);
    const Ref<menu::BottomMenuUI> bar = menu::BottomMenuUI::Instance();
    // A target in the bar can be tapped only with the tabs on; swiping stays off.
    if (_navigationLocked) bar->SetTabsInteractable(target->Owner()->IsInside(bar->Owner()));
}

void MenuInputLock::LockNavigation() {
    _navigationLocked = true;
    ApplyNavigationLock();
}

void MenuInputLock::ApplyNavigationLock() const {
    if (_navigationLocked) SetNavigation(false);
}

void MenuInputLock::UnlockNavigation() {
    // Does nothing unless the lock was taken, so repeated calls do no harm.
    if (std::exchange(_navigationLocked, false)) SetNavigation(true);
}

} // namespace tutorial
