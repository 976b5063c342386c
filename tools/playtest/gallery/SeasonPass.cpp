/*
 * Photographs the season pass over three stages of its life: a pass in progress, a purchase from
 * an empty pass, and the change from one season to the next. BootWithScore prepares the profile
 * and settles the menu, and TapAndTake does most of the steps from there. Each entry is one
 * continuous session whose taps rely on the screen left by the step before.
 */
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"
#include "playtest/Playtest.h"
#include "support/Boot.h"
#include "support/Finger.h"
#include "support/Harness.h"
#include "support/MenuPlayer.h"

namespace playtest {

namespace {

void BootWithScore(support::Harness& game, int score) {
    const auto edit = [score] {
        data::SeasonPassProfileState& state = data::CurrentProfile().seasonPassState;
        state.totalScore = score;
        // A pass in progress has its first two free levels claimed already; with a score of 0
        // nothing is claimed, which gives the untouched pass ShowPurchase needs.
        if (score > 0) state.claimedFreeLevels = {1, 2};
    };
    support::BootTo(game, foundation::SceneType::MainMenu, {.lastUnlockedChapter = 4, .edit = edit});
    support::MenuPlayer(game).Settle();
}

// Waits for the target to become ready, so it can follow directly on a step that is still
// animating.
void TapAndTake(support::Harness& game, std::string_view path, const std::string& picture) {
    support::Finger(game).TapWhenReady(path);
    game.Wait(1.2);
    TakePicture(game, picture);
}

void ShowPage(support::Harness& game) {
    support::Finger finger(game);
    BootWithScore(game, 170);
    TakePicture(game, "season-widget");
    TapAndTake(game, "SeasonPass/open", "season-page");
    TapAndTake(game, "SeasonPassMenu/info", "season-rules");
    finger.Tap("rules/close");
    TapAndTake(game, "LegendaryOffer/buy", "season-offer");
    finger.Tap("SeasonPassOfferPopup/close");
    // Level 4 is unlocked through the step-up popup first; only then can its free card be claimed
    // below.
    TapAndTake(game, "Level 04/unlock", "season-step-up");
    TapAndTake(game, "SeasonPassStepUpPopup/confirm", "season-rise");
    game.Wait(2);
    TapAndTake(game, "Level 04/Free/card", "season-claim");
    finger.TapWhenReady("RewardPreviewPopup/continue");
    game.Wait(2);
    TapAndTake(game, "Level 05/Epic/card", "season-details");
}

void ShowPurchase(support::Harness& game) {
    support::Finger finger(game);
    BootWithScore(game, 0);
    TakePicture(game, "season-widget-empty");
    TapAndTake(game, "SeasonPass/open", "season-first-level");
    TapAndTake(game, "EpicOffer/buy", "season-offer-epic");
    // Buying here only opens the store sheet; the confirmation in the next step completes the
    // purchase.
    finger.Tap("SeasonPassOfferPopup/buy");
    TapAndTake(game, "StoreSheet/confirm", "season-owned");
}

void ShowSeasonEnd(support::Harness& game) {
    BootWithScore(game, 2930);
    TapAndTake(game, "SeasonPass/open", "season-bonus");
    data::CurrentProfile().seasonPassState.epicPassOwned = true; // more kinds of rewards than fit without scrolling
    // The flag is set in memory only, so it has to be saved before the relaunch, which starts the
    // game again from its save.
    data::Hub().SaveProfile();
    // 32 days is longer than any calendar month, enough to bring up the season's end popup on the
    // next start.
    support::Relaunch(game, engine::TimeSpan::FromDays(32));
    // Stops while the end popup is still open, so it can be photographed before being continued by
    // hand.
    support::MenuPlayer(game).SettleUntil("SeasonPassEndPopup/continue");
    game.Wait(1);
    TakePicture(game, "season-end");
    support::Finger(game).Tap("SeasonPassEndPopup/continue");
    game.Wait(2.5);
    TakePicture(game, "season-start");
}

const GalleryEntry pageEntry({"season-page", ShowPage});
const GalleryEntry purchaseEntry({"season-purchase", ShowPurchase});
const GalleryEntry endEntry({"season-end", ShowSeasonEnd});

} // namespace

} // namespace playtest
