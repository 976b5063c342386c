#include "tutorial/menu/guides/MilestoneRewardTutorial.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/controls/Button.h"
#include "menu/battletab/BattleTabUI.h"
#include "menu/battletab/chapters/ChapterSelectionView.h"
#include "menu/battletab/chapters/ChapterView.h"
#include "menu/battletab/chapters/MileStoneRewardCard.h"
#include "tutorial/menu/HeldList.h"
#include "tutorial/menu/TabLocators.h"
#include "tutorial/menu/TutorialContext.h"

namespace tutorial {
namespace {

constexpr const char* AnalyticsBattleTabClicked = "MilestoneTutorial_BattleTabClicked";
constexpr const char* AnalyticsChapterIconClicked = "MilestoneTutorial_ChapterIconClicked";
constexpr const char* AnalyticsClaimReward = "MilestoneTutorial_ClaimReward";

Ref<Button> ChapterButton() {
    return menu::BattleTabUI::Instance()->CurrentChapterButton();
}

Ref<menu::ChapterSelectionView> OpenScreen() {
    return app::NavigationManager::Instance()->CurrentMenu().As<menu::ChapterSelectionView>();
}

Task<> ClaimMilestone(TutorialContext ctx) {
    const auto isOpen = [] { return static_cast<bool>(OpenScreen()); };
    if (!co_await TutorialContext::WaitFor(isOpen)) throw TutorialAbortException("The chapter list never opened.");
    const Ref<menu::ChapterView> chapters = OpenScreen()->GetChapterView();
    const HeldList list(chapters->ScrollRect());
    const auto locate = [&] {
        const auto card = chapters->GetQualifiedToEarn();
        return card ? list.Reveal(card->CardB()) : Ref<Button>();
    };
    co_await ctx.FocusUntilClick(locate, StepContext::MainMenu(), {.message = "_GUIDE_MILESTONE"});
}

} // namespace

REGISTER_COMPONENT(MilestoneRewardTutorial)

bool MilestoneRewardTutorial::CanExecute() const {
    const ProgressionData& progression = CurrentProgression();
    return isActivated && app::TimeManager::IsOnline().Value() && progression.lastUnlockedChapter == 1 &&
           progression.claimedWavesMilestonesIDs.empty() && progression.lastPlayedChapter >= 0;
}

Task<> MilestoneRewardTutorial::RunAsync(TutorialContext ctx) {
    LogStart();
    if (co_await ctx.FocusTab(BattleTab, menu::kBattlePage)) LogTutorialAction(AnalyticsBattleTabClicked);
    co_await ctx.FocusUntilClick(ChapterButton, StepContext::Page(menu::kBattlePage), {.message = "_GUIDE_CHAPTERS"});
    LogTutorialAction(AnalyticsChapterIconClicked);
    co_await ClaimMilestone(ctx);
    LogTutorialAction(AnalyticsClaimReward);
    TutorialContext::ReturnToPager();
    LogComplete();
}

} // namespace tutorial
