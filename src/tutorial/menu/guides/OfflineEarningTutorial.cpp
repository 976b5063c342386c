#include "tutorial/menu/guides/OfflineEarningTutorial.h"

#include "analytics/AnalyticManager.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/offline/OfflineEarningManager.h"
#include "features/rewards/offline/OfflineEarningPopup.h"
#include "features/rewards/offline/OfflineEarningUI.h"
#include "menu/battletab/sidebuttons/BattleTabButtonsManager.h"
#include "menu/frame/pager/TabScreen.h"
#include "tutorial/focus/CanvasLift.h"
#include "tutorial/menu/MenuTutorialManager.h"
#include "tutorial/menu/TutorialContext.h"

namespace tutorial {
namespace {

using app::UIScreenName;

constexpr FocusStyle kOnSideButton = {.hand = HandPosition::Right, .message = "_GUIDE_EARNINGS"};
constexpr FocusStyle kOnClaim = {.hand = HandPosition::Right, .message = "_GUIDE_EARNINGS_CLAIM"};

void LogEvent(const char* step, const char* state) {
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::OfflineEarningTutorial,
                                         {{"step", step}, {"state", state}});
}

Ref<Button> SideButton() {
    return menu::BattleTabButtonsManager::Instance()->OfflineEarningButton();
}

Ref<features::OfflineEarningPopup> Popup() {
    return app::NavigationManager::Instance()->GetScreen<features::OfflineEarningPopup>(
        UIScreenName::OfflineEarningPopup);
}

Ref<Button> ClaimButton() {
    return Popup()->ClaimButton();
}

/// False when the popup has been closed instead.
Task<bool> Claim(TutorialContext ctx) {
    CanvasLift rewards;
    const Finally lowerRewards([&rewards] { rewards.RestoreFocusedTarget(); });
    const auto onPresented = [&rewards] {
        rewards.ElevateFocusedTarget(Popup()->OfflineEarningUI()->RewardPlace(),
                                     RectTransform::Of(MenuTutorialManager::Instance()));
        LogEvent("4", "FocusClaimButton");
    };
    co_return co_await ctx.FocusInPopup(ClaimButton, UIScreenName::OfflineEarningPopup, kOnClaim, onPresented);
}

} // namespace

REGISTER_COMPONENT(OfflineEarningTutorial)

bool OfflineEarningTutorial::CanExecute() const {
    // With nothing to claim, it would hold the player in front of a dead button.
    return menu::BattleTabButtonsManager::OfflineEarningAvailable() && features::OfflineEarningManager::HaveAnyToEarn();
}

Task<> OfflineEarningTutorial::RunAsync(TutorialContext ctx) {
    LogStart();
    LogEvent("1", "start");
    const auto onPresented = [] { LogEvent("2", "FocusOfflineEarningButton"); };
    do {
        co_await ctx.FocusUntilClick(SideButton, StepContext::Page(menu::kBattlePage), kOnSideButton, onPresented);
        LogEvent("3", "OnOfflineEarningButtonClicked");
    } while (!co_await Claim(ctx));
    LogEvent("5", "Finished");
}

} // namespace tutorial
