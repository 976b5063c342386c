#include "tutorial/menu/guides/BattleButtonTutorial.h"

#include "engine/ui/controls/Button.h"
#include "menu/battletab/BattleTabUI.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "tutorial/menu/MenuTutorialManager.h"
#include "tutorial/menu/TabLocators.h"
#include "tutorial/menu/TutorialContext.h"

namespace tutorial {
namespace {

using app::NavigationManager;
using menu::MainMenuUIMenu;

constexpr FocusStyle kOnTab = {.exclusive = false};
constexpr FocusStyle kOnButton = {.handXOffset = 100, .exclusive = false};

Ref<Button> BattleButton() {
    return menu::BattleTabUI::Instance()->BattleButton();
}

Task<> WaitForMenuMotionSettle() {
    return TutorialContext::WaitForPresentationSettle(TutorialContext::PresentSettleSeconds());
}

} // namespace

REGISTER_COMPONENT(BattleButtonTutorial)

bool BattleButtonTutorial::CanExecute() const {
    return MenuTutorialManager::Instance()->IsTutorialPassed(ETutorialType::UpgradeCard);
}

void BattleButtonTutorial::EnterTutorial() {
    MainMenuUIMenu::Instance()->onPageChange.Subscribe(this, [this](int page) {
        // After a swipe; the tab of an open page takes no taps. After a tap on the tab nothing is pointed at.
        const bool isOnDeadTab = MenuTutorialManager::Instance()->PointedAt() == BattleTab();
        if (page != menu::kBattlePage || isOnDeadTab) PointAgain();
    });
    NavigationManager::Instance()->onPopupChanged.Subscribe(this, &BattleButtonTutorial::PointAgain);
    // From the start, so that a battle begun before the hand has come counts too.
    BattleButton()->onClick.Subscribe(this, [] { MenuTutorialManager::Instance()->FinishTutorial(); });
    PointAgain();
}

void BattleButtonTutorial::FinishTutorial() {
    MainMenuUIMenu::Instance()->onPageChange.Unsubscribe(this);
    NavigationManager::Instance()->onPopupChanged.Unsubscribe(this);
    BattleButton()->onClick.Unsubscribe(this);
    StopPointing();
}

void BattleButtonTutorial::StopPointing() {
    StopAllRoutines();
    BattleTab()->onClick.Unsubscribe(this);
    MenuTutorialManager::Instance()->RestoreMenuChrome();
}

void BattleButtonTutorial::PointAgain() {
    StopPointing();
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    if (navigation->IsOpenAnyPopup() || !navigation->IsOpen(app::UIScreenName::MainMenu)) return;
    StartRoutine(FocusBattleTabButton());
}

Task<> BattleButtonTutorial::FocusBattleTabButton() {
    co_await WaitForMenuMotionSettle();
    if (menu::BottomMenuUI::GetCurrentTab() == menu::kBattlePage) co_return co_await FocusBattleButton();

    MenuTutorialManager::Instance()->FocusTarget(BattleTab(), kOnTab);
    BattleTab()->onClick.Subscribe(this, [this] {
        StopPointing();
        StartRoutine(FocusBattleButton());
    });
}

Task<> BattleButtonTutorial::FocusBattleButton() {
    // Once the page has arrived its button counts, though the hand is still to come.
    MenuTutorialManager::Instance()->BlockInput();
    co_await While([] { return MainMenuUIMenu::Instance()->IsPageSnapping(); });
    MenuTutorialManager::Instance()->RestoreMenuChrome();
    co_await WaitForMenuMotionSettle();
    MenuTutorialManager::Instance()->FocusTarget(BattleButton(), kOnButton);
}

} // namespace tutorial
