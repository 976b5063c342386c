#include "battle/GameUI.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "battle/ui/waves/WavePreviewDataFactory.h"
#include "battle/ui/waves/WavePreviewInfoUI.h"
#include "battle/ui/waves/WavePreviewRowView.h"
#include "battle/ui/waves/WaveUICanvas.h"
#include "data/AppData.h"
#include "data/design/chapters/WaveConfig.h"
#include "data/design/enemies/BossResources.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "support/BattleTest.h"

namespace battle {

namespace {

using WaveViewsTest = support::BattleTest;

TEST_F(WaveViewsTest, BannersTakeTurnsAndEachHasItsOwnIcon) {
    driver.Start();
    const auto banner = Scenes::Find<WaveUICanvas>();
    const auto icon = banner->Owner()->FindDescendant("icon")->GetComponent<Image>();
    ASSERT_TRUE(WaitUntil([icon] { return !icon->IsActive(); }));
    banner->ShowWaveBanner(WaveIncomingType::BossIncoming, BossType::Havoc);
    banner->ShowWaveBanner(WaveIncomingType::BossIncoming, BossType::None);

    Wait(2);
    EXPECT_EQ(icon->GetSprite(), AppData::Instance()->GetBossDataByType(BossType::Havoc)->bossWaveIncomingIcon);
    Wait(1);
    EXPECT_TRUE(icon->IsActive());
    EXPECT_EQ(icon->GetSprite().Name(), "icons/skull");
    Wait(2);
    EXPECT_FALSE(icon->IsActive());
}

TEST_F(WaveViewsTest, ThePreviewStaysInViewAndLeavesItsCallFree) {
    driver.Start();
    Wait(2);
    const std::vector<WavePreviewRowData> rows(4);
    const Camera& camera = *Camera::Main();
    const float callRadius = Screen::Size().y / (4 * camera.orthographicSize);
    for (const float height : {0.15f, 0.4f, 0.6f, 0.8f, 0.95f}) {
        SCOPED_TRACE(height);
        const Vec3 call = camera.ViewportToWorldPoint({0.2f, height, 10});
        ASSERT_TRUE(GameUI::Instance()->ShowWavePreviewInfo(rows, call, true));
        Wait(0.6);
        const Rect panel = RectTransform::Of(support::Finger::Find("WavePreview/panel/rows"))->ScreenRect();
        const float middle = camera.WorldToScreenPoint(call).y;
        EXPECT_TRUE(panel.y > middle + callRadius || panel.Max().y < middle - callRadius);
        EXPECT_GT(panel.y, 0);
        EXPECT_LT(panel.Max().y, Screen::Size().y);
    }
}

TEST_F(WaveViewsTest, TheCallMakesWayForWhatIsPlacedOrAimed) {
    driver.Start();
    const Ref<WaveLoadingView> view = WaveManager::Instance()->WaveLoadingView();
    view->Show(WaveLoadingMode::EarlyCall);
    Wait(1);
    const auto expectThere = [&](bool isThere) {
        Wait(1);
        EXPECT_EQ(support::Finger::CanPress(view->EndLoadingButton()), isThere);
        EXPECT_EQ(CanvasGroup::EffectOn(view->Owner()).alpha, isThere ? 1 : 0);
        EXPECT_EQ(support::Finger::Find("WaveArrow") != nullptr, isThere);
    };
    expectThere(true);
    for (const char* card : {"Straight", "ExtraField", "Cannon"}) {
        SCOPED_TRACE(card);
        driver.Hold(card);
        expectThere(false);
        driver.Manager().CancelDeckItem();
        expectThere(true);
    }
    driver.Manager().SetState(GameState::Play);
    for (const bool isAimed : {true, false}) {
        finger.TapWhenReady("Ability1");
        expectThere(!isAimed);
    }
}

TEST_F(WaveViewsTest, ThePreviewSumsEachTypeAndCanReopenWhileItHides) {
    driver.Start();
    WaveData wave;
    wave.waveBossDatas = {{BossType::Havoc, 1, 1, 1}};
    wave.waveEnemyDatas = {{EnemyType::Infantry, 1, 1, 3},
                           {EnemyType::None, 1, 1, 4},
                           {EnemyType::HeavyInfantry, 1, 1, 0},
                           {EnemyType::Infantry, 2, 1, 5}};
    const std::vector<WavePreviewRowData> rows = WavePreviewDataFactory::BuildRows(wave);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].Count, 8);
    EXPECT_TRUE(rows[1].IsBoss());

    const auto panel = Scenes::Find<WavePreviewInfoUI>();
    panel->UpdateView(rows, true);
    Wait(1);
    panel->Hide();
    Wait(0.1);
    panel->UpdateView(rows, false);
    Wait(1);
    EXPECT_EQ(Scenes::FindAll<WavePreviewRowView>().size(), 2u);
    EXPECT_EQ(Scenes::FindAll<WavePreviewRowView>(true).size(), 2u);
    panel->Hide();
    Wait(0.5);
    EXPECT_FALSE(panel->IsVisible());
}

} // namespace

} // namespace battle
