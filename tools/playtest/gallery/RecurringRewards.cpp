/*
 * Tours the rewards a player returns for: daily logins, quests and their chests in Quests; offline
 * earnings, the lucky spinner and chapter milestones in Earnings. Both boot through Boot, which
 * lets them edit the profile first, then tap from screen to screen within one session. Settle is
 * called between sections to get back to a quiet menu, so the sections depend on their order.
 */
#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/rewards/LuckySpinConfig.h"
#include "data/quests/QuestDataCollector.h"
#include "features/rewards/login/DailyPopupButton.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/MenuPlayer.h"

namespace playtest {
namespace {

using app::UIScreenName;
using namespace data;

// The wait lets a screen finish opening before it is photographed; call TakePicture directly for a
// moment that passes sooner.
void Picture(support::Harness& game, const std::string& name) {
    game.Wait(1.2);
    TakePicture(game, "rewards-" + name);
}

void Boot(support::Harness& game, std::function<void()> edit) {
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = 4, .edit = std::move(edit)});
}

void Quests(support::Harness& game) {
    support::Finger finger(game);
    // Three logins are already counted, so the next one is the fourth day, whose card the tour
    // waits for and taps.
    Boot(game,
         [] { CurrentProfile().dailyRewardStats = DailyRewardStats{.TotalLogins = 3, .LastClaimedChestIndex = 2}; });
    // Stops as soon as Day4 appears, where a plain Settle would carry on past the login screen.
    support::MenuPlayer(game).SettleUntil("Day4");
    Picture(game, "first-login");
    finger.Tap("Day4");
    Picture(game, "result");
    support::MenuPlayer(game).Settle();

    // Medals and kills are put in before the popup opens, so its tabs have progress to show.
    CurrentProfile().QuestResources.DailyMedal = 35;
    data::QuestDataCollector::Report(QuestDataType::KilledEnemies, "Any", 120, false);
    features::DailyPopupButton::ShowPopup();
    Picture(game, "login");
    finger.Tap("DailyTab");
    Picture(game, "daily");
    finger.Tap("DailyLogin/claim");
    // Shorter than Picture's 1.2 seconds, to catch the medals soon after the claim.
    game.Wait(0.3);
    TakePicture(game, "rewards-medals");
    finger.Tap("WeeklyTab");
    Picture(game, "weekly");
    finger.Tap("LifetimeTab");
    Picture(game, "lifetime");
    finger.Tap("WeeklyTab");
    finger.TapWhenReady("Goal200");
    Picture(game, "tooltip");
    // Taps near a corner of the screen, away from the tooltip, before the tabs are used again.
    finger.Tap(Vec2(5, 5));
    finger.TapWhenReady("DailyTab");
    finger.TapWhenReady("Goal20");
    Picture(game, "chests");
    support::MenuPlayer(game).Settle();

    finger.Tap("QuestHub");
    Picture(game, "hub");
    finger.Tap("questHelp");
    Picture(game, "help");
    finger.Tap("QuestPanel/close");
    finger.TapWhenReady("gameHelp");
    Picture(game, "good-to-know");
}

void Earnings(support::Harness& game) {
    support::Finger finger(game);
    Boot(game, [] {
        Hub().AddCurrency(3, CurrencyType::SpinnerTicket, false, SinkSourceReason::Unknown);
        // Index 0 is the first chapter; its eight passed waves are the progress behind the
        // milestone card claimed at the end of this tour.
        CurrentProgression().passedWavesPerChapter[0] = 8;
    });
    support::MenuPlayer(game).Settle();
    app::NavigationManager::Instance()->ShowPopup(UIScreenName::OfflineEarningPopup);
    Picture(game, "offline");
    finger.Tap("OfflineEarningPopup/quick");
    Picture(game, "quick");
    finger.Tap("quickView/close");
    finger.TapWhenReady("OfflineEarningPopup/claim");
    game.Wait(2);
    Picture(game, "cooldown");
    support::MenuPlayer(game).Settle();

    app::NavigationManager::Instance()->ShowPopup(UIScreenName::LuckySpinnerPopup);
    Picture(game, "wheel");
    finger.Tap("LuckySpinnerPopup/info");
    Picture(game, "chances");
    finger.Tap("chances/close");
    finger.Tap("shopTab");
    Picture(game, "tickets");
    // Uses up every ad chance of the first spin shop entry. The count is read from the shipped
    // configuration, so the loop follows a change in the design. Each pass must also close the ad
    // and the reward preview, or the next watch button stays covered.
    for (int ad = 0; ad < LuckySpinConfig::Shipped().luckySpinShopData.at(0).chances; ++ad) {
        finger.TapWhenReady("spin_daily_ad/watch");
        finger.TapWhenReady("SandboxAd/continue");
        finger.TapWhenReady("RewardPreviewPopup/continue");
    }
    game.Wait(2);
    Picture(game, "tickets-used");
    support::MenuPlayer(game).Settle();

    finger.Tap("Chapter");
    game.Wait(1);
    Picture(game, "milestones");
    finger.Tap("Milestone 1-4/card");
    finger.TapWhenReady("RewardPreviewPopup/continue");
    game.Wait(2);
    Picture(game, "milestones-claimed");
}

const GalleryEntry kQuests({"rewards-quests", Quests});
const GalleryEntry kEarnings({"rewards-earnings", Earnings});

} // namespace

} // namespace playtest
