/*
 * Takes a harness through the game's own start-up to a chosen scene. InstallPlayer writes a save,
 * Launch loads the first scene, and FinishStartup presses its way through until the tutorial or
 * the menu is there; the other functions combine these steps. The save has to be complete before
 * Launch, because the start-up reads it from the files. A wait that runs out throws with the name
 * of the active scene.
 */
#include "support/Boot.h"

#include "app/NavigationManager.h"
#include "app/services/AppService.h"
#include "app/time/TimeManager.h"
#include "boot/AppRootLoader.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/rewards/SeasonPassCalendar.h"
#include "data/save/ProfileCompletion.h"
#include "engine/assets/Content.h"
#include "features/rewards/login/LoginCalendar.h"
#include "foundation/config/BuildConfig.h"
#include "menu/MainSceneHandler.h"
#include "menu/announcements/IntroduceItemUIData.h"
#include "support/Finger.h"
#include "support/Harness.h"

namespace support {

using namespace app;

namespace {

constexpr double kLaunchSeconds = 120;
/// The ways past what the start-up may show.
constexpr std::array kStartupButtons{"consent/accept", "ErrorViewPopup/ok"};

void Require(bool arrived, std::string_view what) {
    if (!arrived) throw std::runtime_error(fmt::format("{}; the scene is '{}'", what, Scenes::ActiveName()));
}

bool HasLeftStartup() {
    const SceneType scene = MyScene::GetCurrentScene();
    return !Scenes::IsLoading() && (scene == SceneType::Tutorial || scene == SceneType::MainMenu);
}

// Goes through the design's own rows, so new content in these lists is covered without a change
// here. Levels are simply counted, from 1 to 100.
void MarkAllNewsSeen() {
    constexpr int kHighestLevel = 100;
    const auto design = AppData::Instance();
    // Some lists hold pointers and others values; whether a row can be dereferenced decides which
    // form is passed on.
    const auto markAll = [](const auto& rows) {
        for (const auto& row : rows) {
            if constexpr (requires { *row; })
                menu::Introduce(*row).MarkPassed();
            else
                menu::Introduce(row).MarkPassed();
        }
    };
    markAll(design->GetChapters());
    markAll(design->turrets);
    markAll(design->abilityResources->abilityDatas);
    markAll(design->enemyResources->enemiesData);
    markAll(design->bossResources->bossDatas);
    for (const FeatureData& feature : design->featureDataResources->featureDatas)
        menu::Introduce(feature, VideoType::None).MarkPassed();
    for (int level = 1; level <= kHighestLevel; ++level)
        menu::IntroduceLevel(level).MarkPassed();
    CurrentProfile().seenAnnouncements.push_back(menu::MainSceneHandler::GuidePopupAnnouncementId);
}

void FinishGuides() {
    // Ends at the first id without a key, so it relies on ids that run from 1 without a gap.
    for (int id = 1; const auto key = TutorialKeys::LegacyIntIdToKey(id); ++id)
        CurrentProfile().tutorialStates[*key] = {*key, TutorialStatus::Completed};
}

} // namespace

void InstallPlayer(Harness& game, const PlayerSetup& player) {
    // Must come first, as the steps below use the game's data before any scene has run.
    boot::AppRootLoader::EnsureLoaded();
    // As the start-up will set it; while it is on, a login day lasts for minutes.
    BetterDebug::SetCanLog(BuildConfig::Current().canShowLog);
    game.Await(Hub().LoadFiles());
    CompleteProfile();
    Hub().SetItemsDataAfterTutorial();
    CurrentProfile().isPassedGameTutorial = true;
    CurrentProfile().gameVersion = AppVersion();
    CurrentProgression().lastUnlockedChapter = player.lastUnlockedChapter;
    // The season's announcement opens by itself, and would cover whatever a test is about to press.
    CurrentProfile().seasonPassState.seasonKey = data::SeasonPassCalendar::GetPeriod(Time::DeviceUtcNow()).Key;
    CurrentProfile().seasonPassState.seasonStartPopupSeen = true;
    if (player.hasSeenAllNews) MarkAllNewsSeen();
    // Starts the login statistics afresh with today counted. Together with the two lines below,
    // which mark the reward as claimed and set the next week by the same clock, it leaves no login
    // reward due.
    features::LoginCalendar::Shipped().CountLogin(CurrentProfile().dailyRewardStats.emplace(), TimeManager::UtcNow());
    CurrentProfile().dailyRewardStats->IsLastDayClaimed = true;
    CurrentProfile().dailyRewardStats->NextWeekTime = features::LoginCalendar::GetNextWeekTime(TimeManager::UtcNow());
    if (player.hasFinishedGuides) FinishGuides();
    // Comes after all the defaults, so that the caller can overrule them, and before the save, so
    // that the start-up finds the changes.
    if (player.edit) player.edit();
    game.Await(Hub().SaveAllFiles());
    AppService().SetAsConfirmPolicy();
}

void Launch(Harness& game) {
    MyScene::LoadInit();
    FinishStartup(game);
}

void FinishStartup(Harness& game) {
    // This condition also acts: while the start-up lasts, each check presses the first of the
    // known buttons that can be pressed, and reports that the wait goes on.
    const auto goesOn = [&game] {
        if (HasLeftStartup()) return true;
        const auto button = std::ranges::find_if(kStartupButtons, [](auto* name) { return Finger::CanPress(name); });
        if (button != kStartupButtons.end()) Finger(game).Tap(*button);
        return false;
    };
    Require(game.WaitUntil(goesOn, kLaunchSeconds), "the start-up did not end");
    // A start that ends in the tutorial is done here; only the menu is held back until the splash
    // has gone.
    if (MyScene::GetCurrentScene() != SceneType::MainMenu) return;

    game.Step();
    Require(game.WaitUntil([] { return !NavigationManager::Instance()->IsSplashActive(); }), "the splash did not go");
}

void Relaunch(Harness& game, TimeSpan away) {
    game.Restart(away);
    Launch(game);
}

// The tutorial gets no save, so the start-up meets a new player. A battle is loaded only after the
// start-up has ended, and the last wait serves all three scenes.
void BootTo(Harness& game, SceneType scene, const PlayerSetup& player) {
    if (scene != SceneType::Tutorial) InstallPlayer(game, player);
    Launch(game);
    if (scene == SceneType::Game) MyScene::LoadGame();
    WaitForScene(game, scene);
}

void BootToEmptyScene(Harness& game, const PlayerSetup& player) {
    BootTo(game, SceneType::MainMenu, player);
    // The scene's text has to be provided before the load, and its path must match the name that
    // is loaded.
    Content::Provide("scenes/Empty.xml", R"(<Scene><Use template="app/Navigation"><Panel color="sky"/></Use></Scene>)");
    Scenes::Load("Empty");
    game.Step(2);
}

void WaitForScene(Harness& game, SceneType scene, double seconds) {
    // The scene's type alone is not enough: loading must be over too, or the caller could get a
    // scene that is still being built.
    const auto arrived = [scene] { return !Scenes::IsLoading() && MyScene::GetCurrentScene() == scene; };
    Require(game.WaitUntil(arrived, seconds), fmt::format("{} was not reached", scene));
}

} // namespace support
