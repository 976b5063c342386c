#include "tutorial/menu/guides/ChestTutorial.h"

#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "engine/core/Waits.h"
#include "engine/ui/controls/Button.h"
#include "menu/chests/slots/ChestManager.h"
#include "menu/chests/slots/ChestPanelBarView.h"
#include "menu/chests/slots/ChestPanelPopup.h"
#include "menu/chests/slots/ChestView.h"
#include "menu/frame/pager/TabScreen.h"
#include "tutorial/menu/MenuTutorialManager.h"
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

ChestPtr FindTutorialChest() {
    for (const ChestPtr& chest : ChestManager::Instance()->ActiveChests()) {
        if (chest->ChestType == ChestType::Tutorial) return chest;
    }
    return nullptr;
}

Ref<ChestPanelPopup> Panel() {
    return app::NavigationManager::Instance()->GetScreen<ChestPanelPopup>(UIScreenName::ChestPanelPopup);
}

Ref<Button> StartUnlockButton() {
    return Panel()->LockedPanelView()->StartUnlockButton();
}

Ref<Button> OpenFreeButton() {
    return Panel()->FreePanelView()->OpenNowButton();
}

Task<> TapChest(TutorialContext& ctx, ChestPtr chest, std::string_view message) {
    const auto locate = [chest] { return ChestManager::Instance()->GetViewForChest(chest)->ChestButton(); };
    return ctx.FocusUntilClick(locate, StepContext::Page(menu::kBattlePage), {.handXOffset = 30, .message = message});
}

Task<bool> FocusInPanel(TutorialContext& ctx, TutorialContext::Locator locator, std::string_view message) {
    return ctx.FocusInPopup(std::move(locator), UIScreenName::ChestPanelPopup,
                            {.hand = HandPosition::Right, .message = message});
}

} // namespace

REGISTER_COMPONENT(ChestTutorial)

void ChestTutorial::OnFirstFrame() {
    // Also when the player opens it alone: without its chest this could never run, and the next tutorials wait for it.
    ChestManager::Instance()->ChestOpened.Subscribe(this, [this](const ChestPtr& opened) {
        if (opened->ChestType != ChestType::Tutorial) return;
        MarkCompleted();
        MenuTutorialManager::Instance()->GoOn();
    });
}

bool ChestTutorial::CanExecute() const {
    return CurrentProgression().lastUnlockedChapter >= 0 && FindTutorialChest();
}

Task<> ChestTutorial::RunAsync(TutorialContext ctx) {
    const ChestPtr chest = FindTutorialChest();
    if (!chest) throw TutorialAbortException("Tutorial chest disappeared before the tutorial could start.");
    const Ref<ChestManager> chests = ChestManager::Instance();
    chests->PrepareTutorialChestForUnlock(chest);
    LogStart();

    do {
        co_await TapChest(ctx, chest, "_GUIDE_CHEST");
        LogTutorialAction(AnalyticsChestClicked);
    } while (!co_await FocusInPanel(ctx, StartUnlockButton, "_GUIDE_CHEST_UNLOCK"));
    LogTutorialAction(AnalyticsStartUnlockClicked);
    do
        co_await TapChest(ctx, chest, "_GUIDE_CHEST_AGAIN");
    while (!co_await FocusInPanel(ctx, OpenFreeButton, "_GUIDE_CHEST_OPEN"));

    const auto hasOpened = [chests, chest] { return std::ranges::count(chests->ActiveChests(), chest) == 0; };
    if (!co_await TutorialContext::WaitFor(hasOpened, ChestOpenTimeoutSeconds))
        throw TutorialAbortException("Tutorial chest did not finish opening.");
    co_await ctx.WaitForPopups();
    co_await RealSeconds(kClosingPauseSeconds);
    LogTutorialAction(AnalyticsChestOpened);
    LogComplete();
}

} // namespace tutorial
