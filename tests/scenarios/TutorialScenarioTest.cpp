/*
 * Plays the first battle's lesson by simulated touch, from the boot to the win and the main menu,
 * and disturbs it on the way. A `TutorialPlayer` waits for a prompt, answers it and keeps a list
 * of what it answered. Most tests let it run up to a named prompt, do something the lesson did not
 * ask for, and then let it carry on, so that reaching the finish shows the lesson has recovered.
 * They look at the battle through its singletons, which belong to the scene that is currently
 * loaded.
 */
#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "battle/ui/waves/WavePreviewDataFactory.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "support/GameTest.h"
#include "support/TutorialPlayer.h"
#include "tutorial/firstbattle/TutorialController.h"
#include "tutorial/firstbattle/TutorialHand.h"
#include "tutorial/firstbattle/TutorialScreen.h"
#include "tutorial/firstbattle/TutorialTiles.h"

namespace {

using namespace battle;
using namespace tutorial;
using support::Finger;
using support::TutorialPlayer;

// The full course of the lesson, in order. One test compares it with what was answered, another
// uses it by index to know what must come next. A step is known by its place and not by its name:
// `_TUT_STEP_1` and `_TUT_STEP_2` come three times, for the first tower, the road and the extra
// field.
const std::vector<std::string> kPrompts{"_TUT_STEP_3_SINGLE_TAP",
                                        "_TUT_STEP_3_SINGLE_TAP", // preview the wave, and call it
                                        "_TUT_STEP_0",
                                        "_TUT_STEP_1",
                                        "_TUT_STEP_2", // the first tower
                                        "_TUT_STEP_4",
                                        "_TUT_STEP_1",
                                        "_TUT_STEP_6",
                                        "_TUT_STEP_2", // the road
                                        "free-card",
                                        "free-placement", // the second tower
                                        "_TUT_STEP_8",
                                        "_TUT_STEP_1",
                                        "_TUT_STEP_2", // the extra field
                                        "free-card",
                                        "free-placement", // the third tower
                                        "_TUT_STEP_11",
                                        "_TUT_STEP_12",
                                        "_TUT_STEP_13", // the upgrade, and the boss
                                        "finish"};

class TutorialScenario : public support::GameTest {
protected:
    // Runs before each test, so a test begins at the first prompt of a lesson that nobody has
    // touched.
    void SetUp() override { BootTo(foundation::SceneType::Tutorial); }

    static GameManager& Game() { return *GameManager::Instance(); }
    // Uses the camera as it stands at this moment. After a zoom or a drag the same point lies
    // elsewhere on the screen, so work it out anew rather than keep the result.
    static Vec2 OnScreen(Vec3 point) { return Camera::Main()->WorldToScreenPoint(point); }

    /// Presses all that can be pressed but what is asked for.
    void PressOtherControls() {
        // Read once, before the first tap, so that the point to be spared stays the same even if a
        // tap makes the hand move on.
        const Vec2 asked = TutorialController::Instance()->GetComponent<TutorialHand>()->Fingertip();
        for (const Ref<SceneObject>& control : Finger::Pressable()) {
            // Whether a control can be pressed is asked again just before its tap, because an
            // earlier tap may have hidden or covered it. A control that lies under the asked point
            // is left out, as pressing it would be the right answer.
            if (Finger::CanPress(control) && !RectTransform::Of(control)->ContainsScreenPoint(asked))
                finger.Tap(control);
        }
    }

    /// Taps all over the screen, and drags a little.
    void Fumble(Rng& random) {
        // Draws a new point at each call. The generator is seeded by the caller, so a failing seed
        // can be played again.
        const auto anywhere = [&] { return Screen::Size() * Vec2(random.Range(0.0f, 1.0f), random.Range(0.0f, 1.0f)); };
        for (int tap = 0; tap < 6; ++tap)
            finger.Tap(anywhere());
        const Vec2 from = anywhere();
        // Goes a tenth of the way to a second random point: from x = 100 towards x = 600 the
        // finger stops at 150.
        finger.Drag(from, Lerp(from, anywhere(), 0.1f));
    }

    TutorialPlayer player{*this};
};

TEST_F(TutorialScenario, ANewPlayerIsLedThroughEveryStepToTheWinAndTheMenu) {
    player.PlayUntil("_TUT_STEP_0");
    // The cards exist before the lesson needs them, but must not react yet, and the abilities are
    // not even on the screen.
    EXPECT_FALSE(Finger::CanPress("Card0/Play"));
    EXPECT_FALSE(Finger::Find("AbilityBar"));
    // The size of the board and the entrance of the road are noted before the lesson changes them,
    // for the comparison after the win.
    const size_t tiles = LevelManager::Instance()->Tiles().size();
    const Vec3 entrance = PathManager::Instance()->GetEndPositionFirstPath();

    player.PlayUntil(TutorialPlayer::kFinish);
    EXPECT_EQ(Game().GameState(), GameState::Win);
    // One offer for each of the three towers, the road, the extra field and the upgrade makes six.
    EXPECT_EQ(Game().totalCardSuggestCount, 6);
    EXPECT_EQ(TurretManager::Instance()->Turrets().size(), 3u);
    EXPECT_EQ(TurretManager::Instance()->GetTurretCurrentLevel(TurretType::Vulcan), 2);
    // The extra field adds four tiles, and the new piece of road moves the entrance by one cell.
    EXPECT_EQ(LevelManager::Instance()->Tiles().size(), tiles + 4);
    EXPECT_NEAR(Distance(PathManager::Instance()->GetEndPositionFirstPath(), entrance), 1, 0.01);

    // The whole list is compared, so an event that is missing, sent twice or out of order fails
    // the test.
    std::vector<std::string> events;
    for (const char* name : {"TapCallWave", "SelectTurret", "TurretPlaced", "SelectRoad", "RotateRoad", "ConfirmedRoad",
                             "SelectSecondTurret", "SelectExtraField", "ExtraFieldConfirmed", "SelectThirdTurret",
                             "TapToUpgrade", "UseSkill"})
        events.push_back(std::string("InGameTutorial_") + name);
    EXPECT_EQ(TutorialController::Instance()->LoggedEvents(), events);

    // Answers the finish as well, which is why the list of answers can equal `kPrompts` down to
    // its last entry.
    player.PlayToMenu();
    EXPECT_EQ(player.answered, kPrompts);
    // A finished lesson must be remembered: the next launch goes to the menu instead of the
    // tutorial.
    Relaunch();
    EXPECT_EQ(MyScene::GetCurrentScene(), foundation::SceneType::MainMenu);
}

TEST_F(TutorialScenario, WrongTouchesAtEveryStepLeaveNobodyStuck) {
    for (int seed = 1; seed <= 3; ++seed) {
        SCOPED_TRACE(seed);
        Rng random(seed);
        // Seeds 1, 2 and 3 give the cards 1, 2 and 0, so the three rounds try three different free
        // choices.
        player.freeCard = seed % 3;
        // The limit keeps a lesson that goes in circles from holding the loop for ever. Nineteen
        // prompts come before the finish, and wrong touches may bring some of them back; what is
        // left after 20 rounds is played by `PlayUntil` below.
        for (int step = 0; step < 20 && player.WaitForPrompt() != TutorialPlayer::kFinish; ++step) {
            // Left alone, a free choice would be cancelled for ever, or end up where it cannot stand.
            if (!player.Prompt().starts_with("free")) {
                PressOtherControls();
                Fumble(random);
            }
            // Waits again, because the wrong touches may have led to another prompt, or even to
            // the finish, where there is no step left to answer.
            if (player.WaitForPrompt() != TutorialPlayer::kFinish) player.Answer();
        }
        player.PlayUntil(TutorialPlayer::kFinish);
        EXPECT_EQ(Game().GameState(), GameState::Win);
        // A won lesson would send the next launch to the menu, so each seed needs a game without
        // that progress.
        Reinstall();
        BootTo(foundation::SceneType::Tutorial);
    }
}

TEST_F(TutorialScenario, ClosingTheGameAtAnyStepStartsTheLessonAfresh) {
    // Stops before the last entry, since closing at the finish has another outcome and is checked
    // after the loop.
    for (size_t closeAt = 0; closeAt + 1 < kPrompts.size(); ++closeAt) {
        for (size_t step = 0; step <= closeAt; ++step) {
            // Each round goes through the lesson from its first prompt and leaves the one at
            // `closeAt` unanswered. With `closeAt` = 2 it answers entries 0 and 1, sees
            // `_TUT_STEP_0` and closes the game. The check at step 0 of the following round is
            // what proves the fresh start.
            ASSERT_EQ(player.WaitForPrompt(), kPrompts[step]) << "before closing at step " << closeAt;
            if (step < closeAt) player.Answer();
        }
        Relaunch();
    }
    // The win counts even if its screen is never answered.
    player.PlayUntil(TutorialPlayer::kFinish);
    Relaunch();
    EXPECT_EQ(MyScene::GetCurrentScene(), foundation::SceneType::MainMenu);
}

TEST_F(TutorialScenario, AHastyPlayerCannotOutrunTheSteps) {
    // The first two prompts share this name, hence the two answers with a wait between them.
    player.PlayUntil("_TUT_STEP_3_SINGLE_TAP");
    player.Answer();
    player.WaitForPrompt();
    player.Answer();
    // The card is tapped before the hand points at it.
    ASSERT_TRUE(WaitUntil([] { return Finger::Find("TutorialMask") && Finger::CanPress("Card2/Play"); }, 60));
    finger.Tap("Card2/Play");
    // The early tap counts as the choice of a card, so the lesson goes straight to the dragging
    // and does not ask for the card again.
    EXPECT_EQ(player.WaitForPrompt(), "_TUT_STEP_1");

    // Off its tile again, the tower cannot be confirmed.
    player.PlayUntil("_TUT_STEP_2");
    // Moves the held tower away from where the lesson wants it. The lesson has to step back to the
    // dragging, and the button must refuse until the tower is in place.
    finger.Tap(OnScreen({-1, 0, 0}));
    EXPECT_EQ(player.WaitForPrompt(), "_TUT_STEP_1");
    EXPECT_FALSE(Finger::CanPress("ConfirmPlacement"));

    // The road is confirmed while it still turns.
    player.PlayUntil("_TUT_STEP_6");
    player.Answer();
    // Confirms as soon as the button takes a press, without waiting for the next prompt. Two
    // frames later the road must no longer be cancellable, and the rest of the lesson has to
    // follow as usual.
    finger.TapWhenReady("ConfirmPlacement");
    Step(2);
    EXPECT_FALSE(Finger::CanPress("CancelPlacement"));
    player.PlayToMenu();
}

TEST_F(TutorialScenario, WhatIsToBeDraggedComesBackIntoViewAfterAZoom) {
    for (const char* item : {"the tower", "the road"}) {
        SCOPED_TRACE(item);
        player.PlayUntil("_TUT_STEP_1");
        finger.TurnWheel(Screen::Size() * 0.5f, 9);
        Wait(2);
        // Divided by the screen's size, the position becomes a share of it, so the bounds below do
        // not depend on the resolution.
        const Vec2 place = OnScreen(GameManager::Instance()->DeckItem()->Position()) / Screen::Size();
        EXPECT_TRUE(Rect(0, 0.25f, 1, 0.65f).Contains(place)) << place.x << " " << place.y;
        // Leaves this `_TUT_STEP_1` behind, so that the second round stops at the next one, which
        // belongs to the road.
        player.Answer();
    }
    player.PlayUntil("_TUT_STEP_8");
}

TEST_F(TutorialScenario, TheViewDoesNotReturnBetweenTwoStrokesOverTheBoard) {
    player.WaitForPrompt();
    finger.Drag(Screen::Size() * Vec2(0.3f, 0.5f), Screen::Size() * Vec2(0.55f, 0.85f));
    // The world's origin serves as the mark for the view. It is noted 0.2 s after the stroke, must
    // still be in place at 0.5 s, and must have moved by more than 50 at 1.5 s, when the view has
    // begun its return.
    Wait(0.2);
    const Vec2 place = OnScreen({});
    Wait(0.3);
    EXPECT_NEAR(Distance(OnScreen({}), place), 0, 1);
    Wait(1);
    EXPECT_GT(Distance(OnScreen({}), place), 50);
}

TEST_F(TutorialScenario, FreeChoicesCanBeCancelledAndSquanderedWithoutLosing) {
    // Beside a tree, as far from the enemies as a tower can stand.
    for (const Vec3& spot : {Vec3(-1, 0, 3), Vec3(-2, 0, 2)}) {
        player.PlayUntil(TutorialPlayer::kFreePlacement);
        finger.Tap("CancelPlacement");
        // Cancelling must lead back to the choice of a card, not on to the next step, and the card
        // can then be taken a second time.
        ASSERT_EQ(player.WaitForPrompt(), TutorialPlayer::kFreeCard);
        player.PlayUntil(TutorialPlayer::kFreePlacement);
        finger.Tap(OnScreen(spot));
        player.WaitForPrompt();
        player.Answer();
        Wait(1);
        // The newest tower is the last in the list. It has to stay on the spot the player chose,
        // however poor, and not be moved to a better one.
        EXPECT_NEAR(Distance(TurretManager::Instance()->Turrets().back()->Position(), spot), 0, 0.01);
    }
    player.PlayUntil(TutorialPlayer::kFinish);
    EXPECT_EQ(Game().GameState(), GameState::Win);
}

TEST_F(TutorialScenario, ThePreviewShowsTheFirstWaveUntilItIsCalled) {
    // Builds the rows anew at each call. With no rows, `at(0)` throws, and the test fails there.
    const auto previewedCount = [] {
        std::vector<WavePreviewRowData> rows;
        EXPECT_TRUE(WavePreviewDataFactory::TryBuildUpcomingWaveRows(rows));
        return rows.at(0).Count;
    };
    player.WaitForPrompt();
    const std::vector<WaveData>& waves = WaveManager::Instance()->CurrentWaveData();
    // The test rests on this: if both waves had the same number of enemies, the counts below could
    // not tell which of them is previewed.
    ASSERT_NE(waves.at(0).TotalEnemyCount(), waves.at(1).TotalEnemyCount());
    // Asking twice shows that building the preview does not use the wave up.
    for (int opened = 0; opened < 2; ++opened)
        EXPECT_EQ(previewedCount(), waves.at(0).TotalEnemyCount());
    player.PlayUntil("_TUT_STEP_0");
    // By this prompt the first wave has been called, so the preview has moved on to the second.
    EXPECT_EQ(previewedCount(), waves.at(1).TotalEnemyCount());
}

TEST_F(TutorialScenario, TheNextWaveButtonWorksAgainAfterThePrompt) {
    player.PlayUntil("_TUT_STEP_6");
    // Two answers turn the road and confirm it. After that the lesson must give the button back
    // within the time limit.
    player.Answer();
    player.WaitForPrompt();
    player.Answer();
    const Ref<Button> call = WaveManager::Instance()->WaveLoadingView()->EndLoadingButton();
    EXPECT_TRUE(WaitUntil([&] { return Finger::CanPress(call); }, 5));
}

TEST_F(TutorialScenario, TheBattleGoesOnWhenTheBombMissesOrTheBossIsGone) {
    player.PlayUntil("_TUT_STEP_13");
    // Time stands still while the bomb is asked for, so a miss that did not end the step would
    // leave the battle frozen.
    EXPECT_EQ(Time::Scale(), 0);
    finger.Tap(OnScreen({-2, 0, -3}));
    player.PlayUntil(TutorialPlayer::kFinish);
    EXPECT_EQ(Game().GameState(), GameState::Win);

    Reinstall();
    BootTo(foundation::SceneType::Tutorial);
    player.PlayUntil("_TUT_STEP_12");
    const Ref<BaseBoss> boss = EnemyManager::Instance()->ActiveBosses().at(0);
    // The boss dies before the lesson asks for the bomb, which leaves that step without a target.
    // The mask must not remain on the screen.
    boss->TakeDamage({1e6f, ClassType::None, false, Vec3(0)});
    player.PlayUntil(TutorialPlayer::kFinish);
    EXPECT_FALSE(Finger::Find("TutorialMask"));
}

TEST_F(TutorialScenario, TheUpgradeStepKeepsTheAnnouncementOfAWaitingBossStep) {
    player.PlayUntil("_TUT_STEP_11");
    const Ref<TutorialController> lesson = TutorialController::Instance();
    // Set by hand, as if the boss step had been announced while the upgrade was still open. When
    // the upgrade step ends it may reset the current step, but not this field.
    lesson->CurreStepsAction = TutorialSteps::UseBombOnBoss;
    player.Answer();
    ASSERT_TRUE(WaitUntil([&] { return lesson->CurrentStep() == TutorialSteps::None; }));
    EXPECT_EQ(lesson->CurreStepsAction, TutorialSteps::UseBombOnBoss);
}

TEST_F(TutorialScenario, AnExtraFieldThatIsLostLeavesNoGuidanceAndNoDeadButtons) {
    player.PlayUntil("_TUT_STEP_8");
    player.Answer();
    ASSERT_EQ(player.WaitForPrompt(), "_TUT_STEP_1");
    // Takes the item away through the game itself instead of the button, in the middle of the
    // guided dragging. The lesson should then offer a free choice.
    Game().CancelDeckItem();
    ASSERT_EQ(player.WaitForPrompt(), TutorialPlayer::kFreeCard);

    const Ref<TutorialController> lesson = TutorialController::Instance();
    // What guided the dragging has to go with the item: the hand, the text and the marked tiles.
    EXPECT_FALSE(lesson->GetComponent<TutorialHand>()->IsShown());
    EXPECT_EQ(lesson->GetComponent<TutorialScreen>()->GuideTextKey(), "");
    EXPECT_FALSE(lesson->GetComponent<TutorialTiles>()->NearestTile({}));
    EXPECT_FALSE(Finger::Find("ConfirmPlacement")) << "nothing is being placed";

    player.Answer();
    ASSERT_EQ(player.WaitForPrompt(), TutorialPlayer::kFreePlacement);
    // The buttons must work again for the next item, after the guided step had taken them over.
    EXPECT_TRUE(Finger::CanPress("CancelPlacement"));
    player.PlayUntil(TutorialPlayer::kFinish);
}

TEST_F(TutorialScenario, WithoutABombTheBossStepDoesNotStopTheBattle) {
    player.PlayUntil("_TUT_STEP_11");
    Game().SelectedAbilities().at(0)->SetActive(false);
    player.PlayUntil(TutorialPlayer::kFinish);
    // `PlayUntil` stops at the finish without answering it, so the last answer is the upgrade:
    // neither prompt of the boss step appeared.
    EXPECT_EQ(player.answered.back(), "_TUT_STEP_11");
    EXPECT_EQ(Game().GameState(), GameState::Win);
}

} // namespace
