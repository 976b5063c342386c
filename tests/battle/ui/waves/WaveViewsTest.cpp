#include "battle/ui/waves/WavePreviewDataFactory.h"
#include "battle/ui/waves/WavePreviewInfoUI.h"
#include "battle/ui/waves/WavePreviewRowView.h"
#include "battle/ui/waves/WaveUICanvas.h"
#include "data/AppData.h"
#include "data/design/chapters/WaveConfig.h"
#include "data/design/enemies/BossResources.h"
#include "engine/ui/Image.h"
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
