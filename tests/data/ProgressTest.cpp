/*
 * Follows a player's progress through the tutorial, chapter unlocks, experience and play time. The
 * tests set the progress fields directly, call the service, and compare the profile, often after
 * RestartAndLoad to prove that the state survives a save. CompleteProfile follows a load where
 * missing or extreme values have to be put right. The experience numbers come from the shipped
 * configuration and depend on each other across tests.
 */
#include "data/design/enemies/BossResources.h"
#include "data/design/rewards/StartingRewards.h"
#include "data/progression/PlayTimeCounterView.h"
#include "data/progression/PlayTimeTrackerManager.h"
#include "data/progression/PlayerXpService.h"
#include "data/progression/ProgressionSystem.h"
#include "data/save/ProfileCompletion.h"
#include "engine/ui/Text.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using support::DescribeCards;

class Progress : public support::PlayerFixture {
protected:
    // Moves the frontier to the chapter first, because a win anywhere else unlocks nothing.
    static void WinAtFrontier(int chapter) {
        CurrentProgression().lastUnlockedChapter = chapter;
        ProgressionSystem::Instance()->Levelup(chapter);
    }
    static std::string Abilities() {
        return DescribeCards(CurrentPlayerData().SelectedAbilities()) + " | " +
               DescribeCards(CurrentPlayerData().AllPlayerAbilities());
    }
};

TEST_F(Progress, ANewPlayerGoesThroughTheTutorialWithOneGiftOfGems) {
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, -1);
    CurrentPlayerData().SetPreTutorialData();
    // The restart falls between the two tutorial steps, so a gift of gems handed out both before
    // and after it would show up as a doubled balance.
    Hub().SaveProfile();
    RestartAndLoad();
    CompleteProfile();
    Hub().SetItemsDataAfterTutorial();
    ProgressionSystem::Instance()->Levelup(-1);

    EXPECT_EQ(Balance(CurrencyType::Gem), App().initialRewardSo->gem);
    EXPECT_EQ(Balance(CurrencyType::Coin), 0);
    EXPECT_EQ(CurrentInventory().CurrentTurretCount(), 5);
    EXPECT_EQ(DescribeCards(CurrentPlayerData().AllPlayerTurrets()), "Tesla Common 0");
    EXPECT_EQ(Abilities(), "RainBomb Common 0 | Shield Common 0");
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 0);
}

TEST_F(Progress, OnlyAWinAtTheFrontierOfItsTrackUnlocks) {
    WinAtFrontier(0);
    EXPECT_TRUE(ProgressionSystem::Instance()->mustShowRateUS);
    // The first win moved the frontier to 1, so winning chapter 0 again is a replay and must leave
    // it there.
    ProgressionSystem::Instance()->Levelup(0);
    EXPECT_EQ(CurrentInventory().currentChapter, 1);

    App().SetGameMode(GameMode::Epic);
    // The Epic track starts at its own chapter 0 and climbs to 3 while the normal one stays at 1.
    // Winning chapter 2 here must not open the second ability slot, as it does on the normal
    // track.
    for (const int chapter : {0, 1, 2})
        ProgressionSystem::Instance()->Levelup(chapter);
    EXPECT_EQ(ProgressionSystem::GetLastUnlockedChapter(), 3);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 1);
    EXPECT_EQ(CurrentInventory().maxAbilitySelectAllowed, 1);
}

TEST_F(Progress, AFinishedCampaignStaysOnItsLastChapter) {
    const int last = App().MaxChapterCount();
    WinAtFrontier(last);
    // Progress runs one past the last chapter, so code that uses it as an index has to limit it.
    // The boss lookup must still find a row in that state, and the reload must bring
    // currentChapter back to the last real chapter.
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, last + 1);
    EXPECT_EQ(App().FindBossLevel().at(0).Chapter, last + 1);

    RestartAndLoad();
    CompleteProfile();
    EXPECT_EQ(CurrentInventory().currentChapter, last);
}

TEST_F(Progress, TheSecondSlotGetsExactlyOneShieldAndLaterWinsLeaveTheDeck) {
    AddToDeck(AbilityType::RainBomb, RarityType::Rare, 5);
    AddToCollection(AbilityType::RainBomb);
    AddToCollection(AbilityType::FrostFall);
    // Winning chapter 2 fills the new slot with a fresh Shield, although a FrostFall is already
    // owned. Winning chapter 3 must neither add a second Shield nor rearrange the deck.
    for (const int chapter : {2, 3}) {
        WinAtFrontier(chapter);
        EXPECT_EQ(Abilities(), "RainBomb Rare 5, Shield Common 0 | RainBomb Common 0, FrostFall Common 0");
    }
}

TEST_F(Progress, ADeckWithAShieldGetsAnotherType) {
    AddToDeck(AbilityType::Shield, RarityType::Rare);
    AddToCollection(AbilityType::Shield);
    AddToCollection(AbilityType::FrostFall);
    WinAtFrontier(2);
    // One ability type may not fill both slots, so the spare Shield is passed over and FrostFall
    // moves out of the collection into the deck.
    EXPECT_EQ(Abilities(), "Shield Rare 0, FrostFall Common 0 | Shield Common 0");
}

TEST_F(Progress, ExperienceRollsOverSeveralLevels) {
    const int64_t gems = Balance(CurrencyType::Gem);
    const XpGainResult result = PlayerXpService::GrantXp(2000, "test");
    // The first two levels cost 1970 together, which leaves 30 of the 2000 points. The next level
    // costs 1690.
    EXPECT_EQ(std::tuple(result.NewLevel, result.RemainingXp, result.LevelUps, result.NextLevelCost),
              std::tuple(2, 30, 2, 1690));
    EXPECT_EQ(Balance(CurrencyType::Gem), gems + 40) << "with no menu to announce it, the service pays";

    PlayerXpService::GrantXp(-5, "test");
    // A negative grant is ignored and does not replace the last recorded result.
    EXPECT_EQ(PlayerXpService::TryGetLastXpGainResult()->GainedXp, 2000);
    // 30 + 1660 meets the cost of 1690 exactly, so the level is gained and nothing is left over.
    EXPECT_EQ(PlayerXpService::GrantXp(1660, "test").RemainingXp, 0);
}

TEST_F(Progress, AbsurdNumbersAreNotCountedThrough) {
    CurrentPlayerData().SetPreTutorialData();
    const TurretItemPtr card = CurrentInventory().GetAllPlayerTurrets().at(0);
    card->level = INT_MAX;
    CompleteProfile();
    EXPECT_EQ(card->level, 1000) << "a transfer or a disassembly takes the levels off one by one";

    // Every level costs one point here, so without a limit the call would loop about two billion
    // times. It stops after 10,000 levels.
    const PlayerXpConfig aPointALevel = PlayerXpConfig::From({.initialCost = 1, .costMultiplier = 0});
    EXPECT_EQ(PlayerLevel().AddExperience(INT_MAX, aPointALevel).LevelUps, 10'000);
}

TEST_F(Progress, BattlesPayExperienceByOutcome) {
    CurrentProgression().lastUnlockedChapter = 2;
    // A win at the frontier pays in full, while chapter 0, already behind it, pays much less.
    EXPECT_EQ(PlayerXpService::GrantChapterWinXp(2, false).GainedXp, 1450);
    EXPECT_EQ(PlayerXpService::GrantChapterWinXp(0, false).GainedXp, 450);
    EXPECT_EQ(PlayerXpService::GrantChapterWinXp(0, true).GainedXp, 0);
    // A defeat pays its share of the win: 3 of 10 gives 450 * 3 / 10 = 135. A total of 0 pays
    // nothing instead of dividing by it.
    EXPECT_EQ(PlayerXpService::GrantChapterFailureXp(0, 3, 10, false).GainedXp, 135);
    EXPECT_EQ(PlayerXpService::GrantChapterFailureXp(0, 3, 0, false).GainedXp, 0);
    // Half of 5 is 2.5, which must come out as 2.
    EXPECT_EQ(PlayerXpService::CalculateChapterWinXp(0, false, {.InitialGen = 5, .FlawMultiplier = 0.5f}), 2);
}

TEST_F(Progress, TheMigrationRunsOnceAndLandsOnTheChapter) {
    CurrentProgression().lastUnlockedChapter = 3;
    EXPECT_FALSE(PlayerXpService::TryRunOneTimeMigration(""));
    EXPECT_TRUE(PlayerXpService::TryRunOneTimeMigration("0.0.1"));
    const PlayerLevel level = PlayerXpService::GetPlayerLevel();
    // Chapter 3 maps to level 3 with no points left over. The total is the cost of the first three
    // levels, 1970 + 1690 = 3660.
    EXPECT_EQ(std::tuple(level.currentLevel, level.experience, level.totalExperience), std::tuple(3, 0, 3660));
    EXPECT_FALSE(PlayerXpService::TryRunOneTimeMigration("0.0.1"));
}

class PlayTime : public support::PlayerFixture {
protected:
    // The tracker member is declared further down but is initialized before this body runs, so it
    // already exists here.
    PlayTime() { tracker->Initialize(); }
    static double Committed() { return CurrentProfile().TotalPlayTimeInSeconds; }

    Ref<PlayTimeTrackerManager> tracker = SceneObject::Create("Tracker")->AddComponent<PlayTimeTrackerManager>();
};

TEST_F(PlayTime, MovesIntoTheProfileEachMinuteAtEachSaveAndOnQuit) {
    Wait(59);
    EXPECT_TRUE(Await(Hub().TrySaveProfile()));
    // TrySaveProfile writes the profile without moving the running time into it; SaveProfile below
    // does move it.
    EXPECT_EQ(Committed(), 0);
    Wait(3);
    // 62 seconds have passed, but just the full minute was moved. The tolerance covers the length
    // of a frame.
    EXPECT_NEAR(Committed(), 60, 0.1);
    Hub().SaveProfile();
    EXPECT_NEAR(Committed(), 62, 0.1);
    Wait(5);
    RestartAndLoad();
    EXPECT_NEAR(Committed(), 67, 0.2);
    EXPECT_EQ(CurrentProfile().TotalPlaySessions, 1);
}

TEST_F(PlayTime, TheBackgroundCostsOneSaveAndNoTime) {
    int saves = 0;
    DataHub::BeforeProfileSave.Subscribe(&App(), [&] { ++saves; });
    Wait(2);
    Application::SetFocused(false);
    Wait(30);
    Application::SetFocused(true);
    Step();
    // Losing focus saves once, and coming back must not save again.
    EXPECT_EQ(saves, 1);
    EXPECT_EQ(tracker->TotalPlayTimeInSeconds(), Committed()) << "the first frame back is dropped";
    EXPECT_NEAR(Committed(), 2, 0.05);
    // The event is static and the handler refers to a local variable, so it must be removed before
    // this test returns.
    DataHub::BeforeProfileSave.Unsubscribe(&App());
}

TEST_F(PlayTime, LeavingInTheMiddleOfARecoverySavesNothing) {
    CurrentProfile().username = "Restored";
    Hub().SaveProfile();
    tracker->PrepareForProfileRecovery();
    // An empty profile stands in mid-recovery. Saving it on focus loss or on quit would overwrite
    // the stored one, which PrepareForProfileRecovery has to prevent.
    Hub().userProfile = std::make_shared<UserProfile>();
    Application::SetFocused(false);
    RestartAndLoad();
    EXPECT_EQ(CurrentProfile().username, "Restored");
}

TEST_F(PlayTime, TheCounterShowsWholeSeconds) {
    CurrentProfile().TotalPlayTimeInSeconds = 61.9;
    const Ref<SceneObject> counter = Build(R"(<Text><PlayTimeCounterView/></Text>)");
    Step();
    // 61.9 seconds are cut to 61, not rounded to 62.
    EXPECT_EQ(counter->GetComponent<Text>()->GetText(), "PLAYTIME\n61");
}

} // namespace
} // namespace data
