/*
 * Handles cards and towers on the board with a simulated finger and checks where they end up. The
 * tests turn board points into screen points through the main camera, touch them, wait for the
 * game to react and compare cells, because an exact position matters less than the cell a tower
 * stands on. Offers are forced to known cards, and the battle's state tells whether an item is
 * still being placed or play has resumed.
 */
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/hand/DeckUI.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "support/BattleTest.h"

namespace battle {
namespace {

/// Cards and placed towers, handled with a finger.
class BoardTouchScenario : public support::BattleTest {
protected:
    void SetUp() override {
        BattleTest::SetUp();
        driver.Start();
        Wait(2);
    }

    static Vec2 OnScreen(Vec3 point) { return Camera::Main()->WorldToScreenPoint(point); }
    static Vec2i CellUnder(Ref<BaseTurret> tower) { return CellOf(tower->Position()); }

    void TapBoard(Vec3 point) {
        finger.Tap(OnScreen(point));
        Wait(1);
    }

    /// On its top, which no tower in front hides.
    void TapTower(Ref<BaseTurret> tower) { TapBoard(WithY(tower->Position(), 0.8f)); }

    void TakeCard(const std::string& key) {
        // The same card fills all three places, so tapping the first one takes it whatever the
        // order.
        Manager().ShowCheatSuggestCards({key, key, key});
        Wait(1);
        finger.TapWhenReady("Card0/Play");
        Wait(2);
    }

    void ConfirmAndResume() {
        finger.TapWhenReady("ConfirmPlacement");
        ASSERT_TRUE(WaitUntil([] { return Manager().GameState() == GameState::Play; }, 5));
        EXPECT_FALSE(Manager().HasCardInQueue());
        Wait(1);
    }

    /// A cell on which a tower can stand.
    Vec3 FreeCell() {
        // The driver finds the cell by holding a cannon there. The item is then given up and play
        // resumed, so the cell is free only until something else is placed on it.
        const Vec3 cell = driver.Hold("Cannon")->Position();
        Manager().CancelDeckItem();
        Manager().SetState(GameState::Play);
        Wait(2);
        return cell;
    }
};

TEST_F(BoardTouchScenario, ARoadLengthensTheEnemiesWay) {
    const size_t before = PathManager::Instance()->GetPointsPath(1).size();
    TakeCard("Straight");
    ConfirmAndResume();
    EXPECT_GT(PathManager::Instance()->GetPointsPath(1).size(), before);
}

TEST_F(BoardTouchScenario, AHeldTowerFollowsTapsAndDragsAndCannotStandOnTheRoad) {
    TakeCard("Cannon");
    const Ref<BaseTurret> tower = Manager().DeckItem().As<BaseTurret>();
    const Vec3 start = tower->Position();
    const Vec3 road = driver.RoadPoint(3);
    TapBoard(road);
    EXPECT_EQ(CellUnder(tower), CellOf(road));
    finger.TapWhenReady("ConfirmPlacement");
    Wait(1);
    // The tower may hover over the road, but confirming it there must be refused, which leaves the
    // battle in Edit.
    ASSERT_EQ(Manager().GameState(), GameState::Edit);

    // Brings the tower back to its first cell, where the same button must accept it.
    finger.Drag(OnScreen(road), OnScreen(start), 0.6);
    ConfirmAndResume();
    EXPECT_EQ(CellUnder(tower), CellOf(start));
    EXPECT_EQ(TurretManager::Instance()->Turrets().size(), 1u);
}

TEST_F(BoardTouchScenario, AHeldTowerStaysUnderATouchThatSlipsABit) {
    TakeCard("Cannon");
    const Ref<BaseTurret> tower = Manager().DeckItem().As<BaseTurret>();
    const Vec3 place = tower->Position();
    const Vec2 nearItsEdge = OnScreen(place + kForward * 0.45f);
    finger.Down(nearItsEdge);
    // A touch that begins near the tower's edge may slip past it within these 8 pixels, and must
    // still not shift the tower to the next cell.
    finger.MoveTo(nearItsEdge + Vec2(0, 8), 0.08);
    finger.Up();
    Wait(1);
    EXPECT_EQ(CellUnder(tower), CellOf(place));
}

TEST_F(BoardTouchScenario, APinchThatBeginsOnAHeldItemLeavesItThere) {
    TakeCard("ExtraField");
    const Vec3 place = Manager().DeckItem()->Position();
    // The middle of the pinch lies 150 to the right of the item and the fingers start 300 apart,
    // so the left one begins at 150 - 150 = 0, right on the item.
    finger.Pinch(OnScreen(place) + Vec2(150, 0), 300, 100);
    Wait(1);
    EXPECT_EQ(Manager().DeckItem()->Position(), place);
}

TEST_F(BoardTouchScenario, ADoubleTapCountsOnce) {
    const auto tapTwice = [this](Vec2 point) {
        finger.Tap(point);
        Wait(0.2);
        // The second touch comes after the first has taken effect, so it lands on whatever has
        // appeared in the same place. It must not press that as well.
        finger.Swipe(point, point + Vec2(0, 30)); // unsteady
        Wait(1);
    };
    Manager().ShowCheatSuggestCards({"Cannon", "Cannon", "Cannon"});
    Wait(1);
    tapTwice(support::Finger::PointOn(support::Finger::Find("Card1/Info")));
    tapTwice(support::Finger::PointOn(support::Finger::Find("Card1/Return")));
    tapTwice(support::Finger::PointOn(support::Finger::Find("Pause")));
    tapTwice(support::Finger::PointOn(support::Finger::Find("continue")));
    ASSERT_EQ(Manager().GameState(), GameState::SuggestCard);

    tapTwice(Screen::Size() * Vec2(0.5f, 0.09f)); // the middle card, and then the button that places it
    // Still being in Edit shows that the second touch did not confirm the placement.
    ASSERT_EQ(Manager().GameState(), GameState::Edit);
    ConfirmAndResume();

    TapTower(TurretManager::Instance()->Turrets().at(0));
    tapTwice(support::Finger::PointOn(support::Finger::Find("DeleteItem")));
    // The tower is still there, so the second touch did not answer the question about deleting it.
    EXPECT_EQ(TurretManager::Instance()->Turrets().size(), 1u);
}

TEST_F(BoardTouchScenario, ACardDraggedOutOfTheHandFollowsTheFinger) {
    const Vec3 cell = FreeCell();
    // Sets up by hand what pulling a card out of the hand would do. The start must be reported
    // before the finger moves and the end after it.
    Manager().CurrentSpawnedItem = driver.Hold("Cannon", driver.RoadPoint(3));
    Manager().OnDragStarted();
    finger.Drag(OnScreen(driver.RoadPoint(3)), OnScreen(cell));
    Manager().OnDragEnds();
    Wait(0.5);
    EXPECT_EQ(CellOf(Manager().DeckItem()->Position()), CellOf(cell));
}

TEST_F(BoardTouchScenario, TowersAreSwappedMovedAndSold) {
    const Ref<BaseTurret> cannon = driver.PlaceTower(TurretType::Cannon);
    const Ref<BaseTurret> mortar = driver.PlaceTower(TurretType::Mortar);
    const Vec3 free = FreeCell();
    const Vec3 first = cannon->Position(), second = mortar->Position();

    TakeCard("Switch");
    TapTower(cannon);
    // With just one tower chosen there is nothing to swap it with, so the swap must be refused.
    EXPECT_FALSE(Manager().SwapTurrets());
    TapTower(mortar);
    ConfirmAndResume();
    EXPECT_EQ(CellUnder(cannon), CellOf(second));
    EXPECT_EQ(CellUnder(mortar), CellOf(first));

    TakeCard("Move");
    TapTower(cannon);
    // The first tap only picks the tower; the tap on the free cell moves it, and cancelling must
    // put it back as a placed tower.
    EXPECT_EQ(CellUnder(cannon), CellOf(second));
    TapBoard(free);
    finger.TapWhenReady("CancelPlacement");
    Wait(1);
    EXPECT_EQ(CellUnder(cannon), CellOf(second));
    EXPECT_TRUE(cannon->IsPlaced());

    // Cancelling has brought back the offer, so the same card can be played again without forcing
    // a new one.
    finger.TapWhenReady("Card0/Play");
    Wait(1);
    finger.Drag(OnScreen(WithY(second, 0.3f)), OnScreen(free), 0.6);
    ConfirmAndResume();
    EXPECT_EQ(CellUnder(cannon), CellOf(free));
    EXPECT_EQ(TurretManager::Instance()->Turrets().size(), 2u);

    TapTower(cannon);
    finger.TapWhenReady("DeleteItem");
    finger.TapWhenReady("ConfirmDelete");
    Wait(2);
    // The reference turns false once the tower is destroyed, not merely taken off the list.
    EXPECT_FALSE(cannon);
    EXPECT_EQ(TurretManager::Instance()->Turrets().size(), 1u);
}

TEST_F(BoardTouchScenario, MovingARallyFlagKeepsTheOpenOffer) {
    const Ref<BaseTurret> garrison = driver.PlaceTower(TurretType::Garrison);
    Manager().SuggestCards();
    Wait(2);
    const auto offered = GameUI::Instance()->GetDeckUI()->CardItemsData();

    // Both answers are tried on the same offer, so the second round also shows that cancelling
    // left the cards and the battle usable.
    for (const char* answer : {"CancelPlacement", "ConfirmPlacement"}) {
        TapTower(garrison);
        finger.TapWhenReady("MoveFlag");
        finger.TapWhenReady(answer);
        Wait(2);
        EXPECT_EQ(Manager().GameState(), GameState::SuggestCard) << answer;
        EXPECT_EQ(GameUI::Instance()->GetDeckUI()->CardItemsData(), offered) << answer;
        EXPECT_TRUE(finger.CanPress("Card0/Play")) << answer;
    }
}

} // namespace
} // namespace battle
