#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/camera/CameraController.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/ground/placing/DeckItem.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/BattleTest.h"

namespace battle {

namespace {

/// What a finger does to the view of the board, and what the battle may do to it afterwards.
class BoardByTouchTest : public support::BattleTest {
protected:
    void StartWithTower() {
        Reinstall();
        driver.Start();
        tower = driver.PlaceTower(TurretType::Cannon);
        Wait(2);
    }

    static Vec2 OnScreen(Vec3 point) { return Vec2(Camera::Main()->WorldToScreenPoint(point)); }
    static Vec2 Middle() { return Screen::Size() / 2.0f; }

    void ZoomIn() {
        finger.Pinch(Middle(), 120, 300);
        Wait(1);
    }
    void LookAtTower() {
        finger.Tap(OnScreen(tower->Position() + kUp * 0.3f));
        Wait(1);
        ASSERT_EQ(GameUI::Instance()->CurrentUiState(), GameUIState::ItemController);
    }
    void TakeCard(const std::string& key) {
        Manager().ShowCheatSuggestCards({key, key, key});
        finger.TapWhenReady("Card1/Play");
        Wait(1.5);
    }
    static CameraCompositionSnapshot View() { return Manager().CameraController()->CaptureComposition(); }
    static bool IsSame(const CameraCompositionSnapshot& a, const CameraCompositionSnapshot& b) {
        return Distance(a.Position, b.Position) < 0.01f && std::abs(a.OrthographicSize - b.OrthographicSize) < 0.01f;
    }
    /// Whether the view has changed by two seconds after the next wave's beginning.
    bool DoesNextWaveMoveTheBoard() {
        const CameraCompositionSnapshot before = View();
        WaveManager::Instance()->NextWave();
        Wait(2);
        return !IsSame(before, View());
    }

    Ref<BaseTurret> tower;
};

TEST_F(BoardByTouchTest, NewWavesLeaveAViewThatThePlayerHasChosen) {
    const std::function<void()> choices[] = {
        [this] { finger.Pinch(Middle(), 120, 200); },
        [this] { finger.Drag(Middle(), Middle() + Vec2(60, 90)); },
        [this] { finger.TurnWheel(Middle(), 3); },
    };
    for (const auto& choose : choices) {
        StartWithTower();
        choose();
        Wait(1);
        const CameraCompositionSnapshot chosen = View();
        LookAtTower();
        finger.Tap({8, Middle().y});
        Wait(3);
        EXPECT_FALSE(DoesNextWaveMoveTheBoard());
        EXPECT_FALSE(DoesNextWaveMoveTheBoard());
        EXPECT_TRUE(IsSame(View(), chosen));
    }
}

TEST_F(BoardByTouchTest, TheBoardComesBackFromALookAtATowerButNotUnderTheNextTap) {
    StartWithTower();
    const CameraCompositionSnapshot before = View();
    LookAtTower();
    const CameraCompositionSnapshot look = View();
    EXPECT_GT(Distance(look.Position, before.Position), 0.2f);
    EXPECT_FALSE(DoesNextWaveMoveTheBoard()) << "its controls are open";
    finger.Tap({8, Middle().y});
    Wait(1.5);
    EXPECT_TRUE(IsSame(View(), look));
    Wait(1.5);
    EXPECT_TRUE(IsSame(View(), before));
}

TEST_F(BoardByTouchTest, AfterACardThePlayerHasHisOwnCloserViewAgain) {
    StartWithTower();
    ZoomIn();
    finger.Drag(Middle(), Middle() + Vec2(70, 50));
    Wait(1);
    const CameraCompositionSnapshot own = View();
    TakeCard("Cannon");
    EXPECT_GT(View().OrthographicSize, own.OrthographicSize);
    finger.TapWhenReady("ConfirmPlacement");
    Wait(3);
    EXPECT_TRUE(IsSame(View(), own));

    Manager().ShowCheatSuggestCards({"Cannon", "UpgradeTurret Cannon", "Spike"});
    finger.TapWhenReady("Card0/Play");
    Wait(1);
    finger.TapWhenReady("CancelPlacement");
    Wait(1);
    finger.TapWhenReady("Card1/Play");
    Wait(3);
    EXPECT_TRUE(IsSame(View(), own)) << "with another one taken instead";
}

TEST_F(BoardByTouchTest, APauseOnTheWayBackToTheOwnViewOnlyDelaysIt) {
    StartWithTower();
    ZoomIn();
    const CameraCompositionSnapshot own = View();
    TakeCard("Cannon");
    const float whole = View().OrthographicSize;
    finger.TapWhenReady("ConfirmPlacement");
    ASSERT_TRUE(WaitUntil([&] { return View().OrthographicSize < whole - 0.5f; }));
    finger.Tap("Pause");
    Wait(1);
    const CameraCompositionSnapshot stopped = View();
    EXPECT_FALSE(IsSame(stopped, own));
    finger.TapWhenReady("settings/close");
    Wait(1);
    EXPECT_TRUE(IsSame(View(), stopped)) << "under the next tap";
    Wait(3);
    EXPECT_TRUE(IsSame(View(), own));
}

TEST_F(BoardByTouchTest, ATouchWhileTheCardLandsOnlyDelaysTheWayBack) {
    StartWithTower();
    ZoomIn();
    const CameraCompositionSnapshot own = View();
    TakeCard("Cannon");
    const CameraCompositionSnapshot whole = View();
    finger.TapWhenReady("ConfirmPlacement");
    finger.Down({8, Middle().y});
    Wait(2);
    EXPECT_TRUE(IsSame(View(), whole));
    finger.Up();
    Wait(3);
    EXPECT_TRUE(IsSame(View(), own));
}

TEST_F(BoardByTouchTest, ATowerByWhichTheBoardWasPulledDoesNotOpenLater) {
    StartWithTower();
    Manager().ShowCheatSuggestCards({"Cannon", "Cannon", "Cannon"});
    Wait(1);
    finger.Drag(OnScreen(tower->Position()), support::Finger::PointOn(support::Finger::Find("Card1/Play")));
    finger.TapWhenReady("Card1/Play");
    Wait(1);
    finger.TapWhenReady("CancelPlacement");
    Wait(0.5);
    EXPECT_FALSE(Manager().HasSelectedDeckItem());
}

TEST_F(BoardByTouchTest, AHeldCardScrollsTheBoardAtEachSide) {
    for (const float side : {-1.0f, 1.0f}) {
        StartWithTower();
        TakeCard("Cannon");
        ZoomIn();
        finger.Tap(Middle());
        Wait(1);
        const auto across = [&](const Ref<Tile>& tile) { return side * OnScreen(tile->Position()).x; };
        const Ref<Tile> farthest = std::ranges::max(LevelManager::Instance()->Tiles(), {}, across);
        const auto isInView = [&] { return std::abs(OnScreen(farthest->Position()).x - Middle().x) < Middle().x; };
        ASSERT_FALSE(isInView());
        finger.Down(OnScreen(Manager().DeckItem()->Position()));
        finger.MoveTo(Middle() + side * Vec2(Middle().x - 4, 0), 0.5);
        EXPECT_TRUE(WaitUntil(isInView, 5));
        finger.Up();
    }
}

TEST_F(BoardByTouchTest, OneThumbDragsARoadWhileTheOtherTurnsIt) {
    StartWithTower();
    TakeCard("Straight");
    const auto held = [] { return Manager().DeckItem()->Position(); };
    const Vec2 start = OnScreen(held());
    const Vec2 turn = support::Finger::PointOn(support::Finger::Find("RotatePlacement"));
    const auto otherThumb = [&](platform::InputType type) {
        platform::HeadlessWindow::Of(Device()).Inject({type, 1, turn.x, Screen::Size().y - turn.y});
        Step();
    };
    const float size = View().OrthographicSize;
    finger.Down(start);
    finger.MoveTo(start + Vec2(40, -60), 0.3);
    otherThumb(platform::InputType::FingerDown);
    finger.MoveTo(start + Vec2(40, 40), 0.15);
    otherThumb(platform::InputType::FingerUp);
    const Vec3 turned = held();
    finger.MoveTo(start + Vec2(40, -160), 0.4);
    Wait(0.3);
    EXPECT_GT(Distance(held(), turned), 1);
    EXPECT_NEAR(View().OrthographicSize, size, 0.01f);
    finger.Up();
}

TEST_F(BoardByTouchTest, AFingerThatSlipsOffAControlPullsTheBoardOnlyAsFarAsItMoves) {
    StartWithTower();
    ZoomIn();
    finger.Drag(Middle(), support::Finger::PointOn(support::Finger::Find("Pause")));
    Wait(1);
    const Vec2 before = OnScreen(Vec3(0));
    const Vec2 control = support::Finger::PointOn(support::Finger::Find("Ability1"));
    const Vec2 slip(0, 120);
    finger.Drag(control, control + slip);
    Wait(1);
    EXPECT_LE(Distance(OnScreen(Vec3(0)), before), slip.y + 1);
}

TEST_F(BoardByTouchTest, HighGroundIsHeldInView) {
    StartWithTower();
    ZoomIn();
    for (int pulls = 0; pulls < 4; ++pulls)
        finger.Drag(Middle() - Vec2(110, 0), Middle() + Vec2(110, 0));
    ASSERT_GT(OnScreen(tower->Position()).x, Screen::Size().x);
    TakeCard("ExtraRange");
    EXPECT_LT(OnScreen(Manager().DeckItem()->Position()).x, Screen::Size().x);
}

TEST_F(BoardByTouchTest, NewLandIsDraggedByItsCorners) {
    StartWithTower();
    TakeCard("ExtraField");
    const Ref<DeckItem> land = Manager().DeckItem().As<DeckItem>();
    for (const Vec3& corner : {Vec3(-1, 0, -1), Vec3(1, 0, -1), Vec3(-1, 0, 1), Vec3(1, 0, 1)}) {
        const Vec3 start = land->Position();
        const Vec3 target = SnapToCell(start - Normalized(start) * 3.0f);
        finger.Drag(OnScreen(start + corner), OnScreen(target), 0.6);
        Wait(1);
        EXPECT_EQ(CellOf(land->Position()), CellOf(target));
    }
}

} // namespace

} // namespace battle
