#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/camera/CameraController.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "support/BattleTest.h"

namespace battle {

namespace {

class BoardFramingTest : public support::BattleTest, public testing::WithParamInterface<int> {
protected:
    BoardFramingTest() : BattleTest({.width = GetParam(), .height = 1260}) {}

    static void ExpectEveryTileInView() {
        for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles()) {
            for (const Vec3& corner : {Vec3(-0.5f, 0, 0.5f), Vec3(0.5f, 0, -0.5f)})
                EXPECT_NEAR(Camera::Main()->WorldToViewportPoint(tile->Position() + corner).x, 0.5f, 0.5f);
        }
    }

    static void ExpectHallBarAboveThePrompt() {
        const Vec3 barFoot = RectTransform::Of(support::Finger::Find("bar"))->WorldCorners()[0];
        const Rect prompt = RectTransform::Of(support::Finger::Find("backdrop/prompt"))->ScreenRect();
        EXPECT_GT(Camera::Main()->WorldToScreenPoint(barFoot).y, prompt.Max().y);
    }
};

TEST_P(BoardFramingTest, TheOpeningShowsTheWholeBoardClearOfTheHand) {
    // The widest board, and the one whose hall stands lowest.
    for (const int chapter : {2, 12}) {
        Reinstall();
        driver.Start({.chapter = chapter, .waves = true});
        Wait(2);
        ExpectEveryTileInView();
        ExpectHallBarAboveThePrompt();
    }
}

TEST_P(BoardFramingTest, ABoardThatWasMovedAsideIsBackAtTheNextWave) {
    driver.Start();
    driver.Manager().CameraController()->MoveToTarget({12, 0, 8});
    Wait(2);
    WaveManager::Instance()->NextWave();
    Wait(2);
    ExpectEveryTileInView();
}

INSTANTIATE_TEST_SUITE_P(PhonesAndTablet, BoardFramingTest, testing::Values(540, 709, 945));

} // namespace

} // namespace battle
