/*
 * Plays whole battles through the battle driver, from the boot to the win or loss, and checks what
 * they leave in the player's progress. Time is advanced by waiting for conditions on the battle
 * managers, with each offer of cards answered along the way. The tests on interrupted runs save,
 * relaunch the game, enter the same battle again and compare the restored board with the saved
 * one. Since the managers are reached through global instances, a separate test checks that a
 * second battle inherits nothing from the first.
 */
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/InGameDataCollector.h"
#include "battle/flow/savedrun/RunSnapshot.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/hand/PlayCard.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/Application.h"
#include "engine/assets/Content.h"
#include "engine/ui/Text.h"
#include "foundation/text/NumberUtils.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"
#include "support/BattleTest.h"

namespace battle {
namespace {

// Limits a single wait, not the battle: the loops below begin a new wait for each offer.
constexpr double kLongestBattle = 1200;

/// Whole battles, from the boot to the finish screen.
class BattleScenario : public support::BattleTest {
protected:
    /// Takes every offer until the condition holds.
    void PlayUntil(const std::function<bool()>& isThere) {
        const auto hasOffer = [] { return Manager().GameState() == GameState::SuggestCard; };
        const auto isOver = [&] { return isThere() || Manager().IsChapterEnd(); };
        // Each wait ends at an offer, at the condition or at the chapter's end, and only an offer
        // leads to another round. The loop also stops when a wait times out, so callers have to
        // check afterwards which state was reached.
        while (WaitUntil([&] { return hasOffer() || isOver(); }, kLongestBattle) && !isOver())
            driver.TakeAnyCard();
    }

    void PlayToTheEnd() {
        // A fallen hall may stop at the question about a revive, which is not yet a chapter end.
        // Without this condition the wait would run on until its time limit.
        PlayUntil([] { return Manager().GameState() == GameState::ReviveConfirmation; });
    }

    void ExpectFinishScreen() {
        Wait(10);
        EXPECT_TRUE(WaitUntil([this] { return finger.CanPress("Finish/continue"); }));
        // A finished run must not be offered for resuming, so its save has to be gone by now.
        EXPECT_FALSE(SaveChapterController::HaveSave());
    }

    static int FirstChapterWithPaths(int pathCount) {
        const auto& chapters = AppData::Instance()->GetChapters();
        const auto paths = [](const Asset<ChapterConfig>& chapter) { return chapter->GetLayoutByIndex(0).PathCount(); };
        // The search compares the path count of each chapter's first layout and returns the index
        // of the first match. If no chapter matches, the result equals the number of chapters and
        // is not a usable index.
        return static_cast<int>(std::ranges::find(chapters, pathCount, paths) - chapters.begin());
    }

    void StartChapterWithPaths(int pathCount, std::function<void()> edit) {
        BootTo(foundation::SceneType::MainMenu);
        chapter = FirstChapterWithPaths(pathCount);
        // Set before entering, because the tests compare this value after the battle: a win must
        // raise it by one and a loss must leave it alone.
        CurrentProgression().lastUnlockedChapter = chapter;
        driver.Enter({.chapter = chapter, .waves = true, .edit = std::move(edit)});
        ASSERT_EQ(PathManager::Instance()->PathCount(), pathCount);
    }

    static std::string Digest() {
        // Joins the frame number, offers, hall health, enemy positions and tower data into one
        // text, so that a drift in timing, movement or placement is enough to make two digests
        // differ.
        std::string digest = fmt::format("{} {} {}", Time::Frame(), Manager().totalCardSuggestCount,
                                         LevelManager::Instance()->MainHall()->Health());
        for (const Ref<IKillable>& unit : Manager().FindExistingEnemies())
            digest += ToJson(unit->GetTransform()->Position()).Dump();
        return digest + ToJson(TurretManager::Instance()->TurretSaveData()).Dump();
    }

    int chapter = 0;
};

class ChapterScenario : public BattleScenario, public testing::WithParamInterface<int> {};
// The parameter is the number of enemy paths, so each test of the suite runs once on a chapter
// with one path and once with two.
INSTANTIATE_TEST_SUITE_P(Paths, ChapterScenario, testing::Values(1, 2));

TEST_P(ChapterScenario, AStrongDefenceWinsAndUnlocksTheNextChapter) {
    StartChapterWithPaths(GetParam(), [] {
        for (const TurretItemPtr& card : CurrentDeck().PlayerTurrets->Items()) {
            card->rarityType = RarityType::Legendary;
            // The highest level depends on the rarity, so the rarity has to be raised first.
            card->level = AppData::GetMaxLevelCardByRarityType(card->rarityType);
        }
    });
    // The driver places towers without thought, so the hall must not depend on their luck.
    LevelManager::Instance()->MainHall()->UpdateDate(1e7f, 500, 1);
    PlayToTheEnd();
    ASSERT_EQ(Manager().GameState(), GameState::Win);
    EXPECT_GT(Manager().totalCardSuggestCount, 5);
    ExpectFinishScreen();
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, chapter + 1);
    EXPECT_TRUE(AppData::Instance()->IsWavePassed(chapter, WaveManager::Instance()->TotalWaveCount()));
    finger.Tap("Finish/continue");
    WaitForScene(foundation::SceneType::MainMenu);
}

TEST_P(ChapterScenario, AnUndefendedHallFalls) {
    StartChapterWithPaths(GetParam(), {});
    // Marks the revives as used up, so that the fall of the hall leads straight to Lose and not to
    // the question about a revive.
    Manager().ReviveCounter = GameManager::ReviveAmount;
    while (WaitUntil([] { return Manager().HasCardInQueue() || Manager().IsChapterEnd(); }, kLongestBattle) &&
           !Manager().IsChapterEnd()) {
        // Dismisses the offer without taking a card, which keeps the board undefended. The step
        // after it lets the game act on this before the queue is looked at again.
        Manager().DoneSuggestCard();
        Step();
    }
    ASSERT_EQ(Manager().GameState(), GameState::Lose);
    ExpectFinishScreen();
    EXPECT_TRUE(std::ranges::all_of(Manager().FindExistingEnemies(), &IKillable::IsDead));
    EXPECT_TRUE(AppData::Instance()->lastLevelData.hasPlayerLost);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, chapter);
}

TEST_F(BattleScenario, TheSameSeedAndMovesGiveTheSameBattle) {
    const auto play = [this] {
        driver.Start({.waves = true});
        PlayUntil([] { return WaveManager::Instance()->CurrentWaveIndex() == 3; });
        // Lets the wave get under way, so that the digest also covers enemies on the move.
        Wait(4);
        return Digest();
    };
    const std::string first = play();
    // The first battle leaves saved data and progress behind; without a new install the second
    // would not begin from the same state.
    Reinstall();
    EXPECT_EQ(play(), first);
}

TEST_F(BattleScenario, AnInterruptedRunResumesWithItsBoardWaveAndDraw) {
    driver.Start({.waves = true});
    // These two are set by hand to known values, which the resumed battle can then be checked
    // against.
    Manager().cardRefreshCount.SetValue(2);
    Manager().ReviveCounter = 1;
    PlayUntil([] { return !SaveChapterController::LevelData().empty(); });
    const SaveChapterModel saved = SaveChapterController::Load().value();
    // The state of the random draw is kept in the preferences, apart from the run's save, so it is
    // noted here and compared after the relaunch.
    const int seed = Device().preferences->GetInt("RandomnessSeed");
    const int step = Device().preferences->GetInt("ActiveChunkStep");
    ASSERT_EQ(saved.waveIndex, 2);
    // A save without towers or kills would let the comparisons below pass on empty data, so both
    // are required first.
    ASSERT_FALSE(saved.turretSaveData.empty());
    int kills = 0;
    for (const auto& [enemy, count] : saved.QuestsCollectedData.KilledEnemies)
        kills += count;
    ASSERT_GT(kills, 0);

    Relaunch();
    driver.Enter({.layout = 1, .waves = true});
    EXPECT_EQ(Manager().GameState(), GameState::Play);
    EXPECT_EQ(WaveManager::Instance()->CurrentWaveIndex(), 2);
    EXPECT_EQ(Manager().totalCardSuggestCount, saved.totalCardSuggestCount);
    EXPECT_EQ(Manager().cardRefreshCount.Value(), 2);
    EXPECT_EQ(Manager().ReviveCounter, 1);
    EXPECT_EQ(support::Finger::Find("header/coins/label")->GetComponent<Text>()->GetText(),
              NumberUtils::FormatAmount(RoundToInt(saved.currentCoinReward)));
    EXPECT_EQ(Device().preferences->GetInt("RandomnessSeed"), seed);
    EXPECT_EQ(Device().preferences->GetInt("ActiveChunkStep"), step);
    EXPECT_EQ(battle::InGameDataCollector::Instance()->Data().PlacedTowers, saved.QuestsCollectedData.PlacedTowers);
    EXPECT_EQ(EnemyManager::Instance()->TotalKill(), kills);

    // Saving again at once turns the restored battle back into its saved form. Whatever was lost
    // or altered on the way in shows up as a difference between the two saves.
    WaveManager::Instance()->TryToSaveChapter();
    const SaveChapterModel again = SaveChapterController::Load().value();
    EXPECT_EQ(ToJson(again.tilesPos).Dump(), ToJson(saved.tilesPos).Dump());
    EXPECT_EQ(ToJson(again.roadObjects).Dump(), ToJson(saved.roadObjects).Dump());
    EXPECT_EQ(ToJson(again.turretSaveData).Dump(), ToJson(saved.turretSaveData).Dump());
    EXPECT_EQ(ToJson(again.placedTurretsData).Dump(), ToJson(saved.placedTurretsData).Dump());
    EXPECT_EQ(again.currentCoinReward, saved.currentCoinReward);

    // A restored board is not enough; the run must also play on into the next wave. PlayUntil may
    // return for other reasons, hence the check that follows.
    PlayUntil([] { return WaveManager::Instance()->CurrentWaveIndex() == 3; });
    EXPECT_EQ(WaveManager::Instance()->CurrentWaveIndex(), 3);
}

/// Any deck and any cards, roads and fields included, survive an interruption and play on to the end.
class RandomRunScenario : public BattleScenario, public testing::WithParamInterface<int> {
protected:
    void DealRandomDeck() {
        std::vector<TurretType> types = EnumValues<TurretType>();
        // None is a value of the enumeration but not a tower, so it must not be dealt.
        std::erase(types, TurretType::None);
        random.Shuffle(types);
        for (const TurretItemPtr& card : CurrentDeck().PlayerTurrets->Items()) {
            card->turretType = types.back();
            // The class belongs to the type, so both are changed together. Removing each dealt
            // type from the list keeps two cards from getting the same one, and requires at least
            // as many types as cards.
            card->classType = AppData::Instance()->GetClassTypeByTurretType(types.back());
            types.pop_back();
        }
    }

    void TakeRandomCard() {
        const auto cards = GameUI::Instance()->GetDeckUI()->CardItemsData();
        const auto card = cards.at(random.Range(0, static_cast<int>(cards.size())));
        PlayCard(*card, {});
        Step(2);
        // An upgrade needs no place on the board and is done at this point. Other cards have to be
        // confirmed where they are held; if that fails, the item is given back and the driver
        // takes a card instead, so that the offer does not stay open.
        if (card->itemType == DeckItemType::Upgrade || driver.Confirm()) return;
        Manager().CancelDeckItem();
        driver.TakeAnyCard();
    }

    void PlayRandomlyUntil(const std::function<bool()>& isThere) {
        // Cards placed at random make a poor defence, so the hall is strengthened. This happens on
        // each call and therefore also after the relaunch.
        LevelManager::Instance()->MainHall()->UpdateDate(1e7f, 500, 1);
        while (WaitUntil([&] { return Manager().HasCardInQueue() || isThere(); }, kLongestBattle) && !isThere())
            TakeRandomCard();
    }

    static std::string Board() {
        // Needs a moment at which the run can be saved, since the value is taken without a check.
        // Only the listed parts are compared, so changes elsewhere in the save go unnoticed.
        const Json run = ToJson(TryCreateSaveData().value());
        std::string board;
        for (const char* key : {"tilesPos", "roadObjects", "secondRoadObjects", "nonPathRoadObjects", "turretSaveData",
                                "miscSaveData", "placedTurretsData", "ability1UpgradeLevel"})
            board += run[key].Dump(true);
        return board;
    }

    // The choices of cards come from a generator of the test's own, seeded by the parameter, so a
    // failing seed can be run again.
    Rng random{static_cast<uint64_t>(GetParam())};
};
INSTANTIATE_TEST_SUITE_P(Seeds, RandomRunScenario, testing::Range(0, 3));

TEST_P(RandomRunScenario, ResumesAndIsWon) {
    // The seeds are 0, 1 and 2, as the range leaves out its end, so each of the first three
    // chapters is played once.
    chapter = GetParam() % 3;
    driver.Start({.chapter = chapter, .waves = true, .edit = [this] {
                      Random::Seed(GetParam());
                      DealRandomDeck();
                  }});
    // Reaching the wave is not sufficient: the run must also be in a state that can be saved, or
    // there would be no board to compare.
    PlayRandomlyUntil([] { return WaveManager::Instance()->CurrentWaveIndex() >= 6 && CanSaveCurrentChapter(); });
    WaveManager::Instance()->TryToSaveChapter();
    const std::string board = Board();

    Relaunch();
    driver.Enter({.chapter = chapter, .waves = true});
    EXPECT_EQ(Board(), board);
    PlayRandomlyUntil([] { return Manager().IsChapterEnd(); });
    EXPECT_EQ(Manager().GameState(), GameState::Win);
}

TEST_F(BattleScenario, TheTutorialsRigPlaysItsOwnChapterAndAWinPassesIt) {
    // With -1 not even the first chapter is unlocked, so the win below must raise the value to 0.
    BootTo(foundation::SceneType::MainMenu, {.edit = [] { CurrentProgression().lastUnlockedChapter = -1; }});
    CurrentProfile().isPassedGameTutorial = false;
    // The scene is supplied as text and must be in place before Load asks for it by name.
    Content::Provide("scenes/Rig.xml",
                     R"(<Scene><Use template="battle/Rig" tutorial="true"/><Use template="app/Navigation"/></Scene>)");
    Scenes::Load("Rig");
    ASSERT_TRUE(WaitUntil([] { return GameManager::IsExist() && Manager().IsBooted(); }));
    EXPECT_EQ(Manager().CurrentChapter()->season, -1);
    Manager().SetState(GameState::Win);
    Wait(3);
    EXPECT_TRUE(CurrentProfile().isPassedGameTutorial);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 0);
}

TEST_F(BattleScenario, ASecondBattleStartsClean) {
    driver.Start({.waves = true});
    PlayUntil([] { return Manager().FindExistingEnemies().size() > 2; });
    // Leaves the first battle at an awkward moment, with enemies alive, an item held and a drag
    // begun, since these are the things that could leak into the next.
    driver.Hold("Straight");
    Manager().OnDragStarted();

    driver.Enter({.waves = true});
    // The new battle has made its own first offer; a count carried over from the first would be
    // higher.
    EXPECT_EQ(Manager().totalCardSuggestCount, 1);
    EXPECT_FALSE(Manager().DeckItem() || Manager().IsDragHold());
    EXPECT_TRUE(TurretManager::Instance()->Turrets().empty());
    PlayUntil([] { return WaveManager::Instance()->CurrentWaveIndex() == 1; });
    EXPECT_EQ(WaveManager::Instance()->CurrentWaveIndex(), 1);
}

} // namespace
} // namespace battle
