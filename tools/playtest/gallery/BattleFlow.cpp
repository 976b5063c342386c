/*
 * Plays battles up to chosen moments and pictures them. ShowBattleFlow follows one run from its
 * first offer to the prompt that resumes its save, with PlayUntil taking cards in between so that
 * offers do not hold the run up. The second scene selects a tower while an offer is open.
 */
#include "app/NavigationManager.h"
#include "battle/flow/savedrun/ChapterScreenshot.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/ui/popups/YesNoPopup.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "data/design/menus/PopupResources.h"
#include "engine/render/Camera.h"
#include "platform/Files.h"
#include "platform/Platform.h"
#include "playtest/Playtest.h"
#include "support/BattleDriver.h"
#include "support/Finger.h"

namespace playtest {
namespace {

using namespace battle;

void PlayUntil(support::Harness& game, const std::function<bool()>& isThere) {
    constexpr double kLongestWait = 300;
    support::BattleDriver driver(game);
    const auto hasOffer = [&] { return driver.Manager().GameState() == GameState::SuggestCard; };
    // Goes round as long as an offer is open, even if the condition already holds, so that the
    // picture taken next is not covered by one. The limit applies to each wait anew, so a run with
    // many offers can take longer in all.
    while (game.WaitUntil([&] { return hasOffer() || isThere(); }, kLongestWait) && hasOffer())
        driver.TakeAnyCard();
}

void ShowResumePrompt(support::Harness& game) {
    // Here value() throws when there is no saved run, so the caller waits for the save first.
    const SaveChapterModel run = SaveChapterController::Load().value();
    const auto popup = app::NavigationManager::Instance()->ShowPopup<YesNoPopup>(app::UIScreenName::YesNoPopup);
    popup->UpdateView(YesNoPopup::DescribeRun(run), run.gameMode, {}, {});
    game.Wait(2);
    TakePicture(game, "battle-resume");
}

/// The first waves of the first chapter, up to the run's first save.
void ShowBattleFlow(support::Harness& game) {
    support::BattleDriver driver(game);
    driver.Start({.waves = true});
    game.Wait(1);
    TakePicture(game, "battle-first-offer");

    PlayUntil(game, [&] { return driver.Manager().FindExistingEnemies().size() >= 3; });
    TakePicture(game, "battle-portal");

    const Ref<WaveLoadingView> nextWave = WaveManager::Instance()->WaveLoadingView();
    PlayUntil(game, [&] { return nextWave->IsActive(); });
    const double shown = Time::Now();
    // Not a plain Wait, as an offer that opens in these 1.5 seconds must be answered.
    PlayUntil(game, [&] { return Time::Now() > shown + 1.5; });
    TakePicture(game, "battle-next-wave");
    nextWave->HandleNextWavePress();
    game.Wait(1);
    TakePicture(game, "battle-next-wave-preview");

    PlayUntil(game, [] { return !SaveChapterController::LevelData().empty(); });
    // The run's data alone is not enough: the prompt is opened once the screenshot file is there
    // too.
    game.WaitUntil([] { return Device().files->Exists(ChapterScreenshot::fileName); });
    ShowResumePrompt(game);
}

void ShowTowerSelectedDuringOffer(support::Harness& game) {
    support::BattleDriver driver(game);
    driver.Start();
    const Ref<BaseTurret> garrison = driver.PlaceTower(TurretType::Garrison);
    driver.Manager().SuggestCards();
    game.Wait(2);
    // The offer is already open by now; the tap goes to the tower's place on the screen, for which
    // the depth is dropped.
    support::Finger(game).Tap(Vec2(Camera::Main()->WorldToScreenPoint(garrison->Position())));
    game.Wait(2);
    TakePicture(game, "battle-selection-in-offer");
}

const GalleryEntry entry({"battle-flow", ShowBattleFlow});
const GalleryEntry selectionEntry({"battle-selection", ShowTowerSelectedDuringOffer});

} // namespace
} // namespace playtest
