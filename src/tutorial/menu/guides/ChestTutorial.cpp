#include "tutorial/menu/guides/ChestTutorial.h"

#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "engine/core/Waits.h"
#include "engine/ui/controls/Button.h"
#include "menu/chests/ChestManager.h"
#include "menu/chests/ChestPanelBarView.h"
#include "menu/chests/ChestPanelPopup.h"
#include "menu/chests/ChestView.h"
#include "menu/shell/pager/TabScreen.h"
#include "tutorial/menu/TutorialContext.h"

namespace tutorial {
namespace {

using app::UIScreenName;
using menu::ChestManager;
using menu::ChestPanelPopup;
using menu::ChestPtr;

constexpr const char* AnalyticsChestClicked = "ChestTutorial_ChestClicked";
constexpr const char* AnalyticsStartUnlockClicked = "ChestTutorial_StartUnlockClicked";
constexpr const char* AnalyticsChestOpened = "ChestTutorial_ChestOpened";

constexpr double ChestOpenTimeoutSeconds = 12;
constexpr double kClosingPauseSeconds = 0.4;
constexpr FocusStyle kOnChest = {.handXOffset = 30, .handYOffset = 90};
constexpr FocusStyle kOnPanel = {.hand = HandPosition::Right};

ChestPtr FindTutorialChest() {
    for (const ChestPtr& chest : menu::ChestManager::Instance()->ActiveChests()) {
        if (chest->ChestType == ChestType::Tutorial) return chest;
    }
    return nullptr;
}

Ref<menu::ChestPanelPopup> Panel() {
    return app::NavigationManager::Instance()->GetScreen<menu::ChestPanelPopup>(UIScreenName::ChestPanelPopup);
}

Ref<Button> StartUnlockButton() {
    return Panel()->LockedPanelView()->StartUnlockButton();
}

Ref<Button> OpenFreeButton() {
    return Panel()->FreePanelView()->OpenNowButton();
}

Task<> TapChest(TutorialContext& ctx, ChestPtr chest) {
    const auto locate = [chest] { return menu::ChestManager::Instance()->GetViewForChest(chest)->ChestButton(); };
    return ctx.FocusUntilClick(locate, StepContext::Page(menu::kBattlePage), kOnChest);
}

} // namespace

REGISTER_COMPONENT(ChestTutorial)

bool ChestTutorial::CanExecute() const {
    return CurrentProgression().lastUnlockedChapter >= 0 && FindTutorialChest();
}

Task<> ChestTutorial::RunAsync(TutorialContext ctx) {
    const ChestPtr chest = FindTutorialChest();
    if (!chest) throw TutorialAbortException("Tutorial chest disappeared before the tutorial could start.");
    const Ref<menu::ChestManager> chests = menu::ChestManager::Instance();
    chests->PrepareTutorialChestForUnlock(chest);
    // At once: without its chest this could never run again, and the next tutorial waits for it.
    chests->ChestOpened.Subscribe(this, [this, chest](const ChestPtr& opened) {
        if (opened == chest) MarkCompleted();
    });
    const Finally stopListening([this, chests] {
        if (chests) chests->ChestOpened.Unsubscribe(this);
    });
    LogStart();

    const StepContext inPanel = StepContext::Popup(UIScreenName::ChestPanelPopup);
    co_await TapChest(ctx, chest);
    LogTutorialAction(AnalyticsChestClicked);
    co_await ctx.FocusUntilClick(StartUnlockButton, inPanel, kOnPanel);
    LogTutorialAction(AnalyticsStartUnlockClicked);
    co_await TapChest(ctx, chest);
    co_await ctx.FocusUntilClick(OpenFreeButton, inPanel, kOnPanel);

    const auto hasOpened = [chests, chest] { return std::ranges::count(chests->ActiveChests(), chest) == 0; };
    if (!co_await TutorialContext::WaitFor(hasOpened, ChestOpenTimeoutSeconds))
        throw TutorialAbortException("Tutorial chest did not finish opening.");
    co_await ctx.WaitForPopups();
    co_await RealSeconds(kClosingPauseSeconds);
    LogTutorialAction(AnalyticsChestOpened);
    LogComplete();
}

} // namespace tutorial
