#include "data/AppData.h"
#include "data/progression/PlayerXpService.h"
#include "data/quests/QuestDataCollector.h"
#include "support/GameTest.h"

namespace data {
namespace {

using SaveInGame = support::GameTest;

TEST_F(SaveInGame, ConfirmingTheOfferTransfersTheRank) {
    support::BootToEmptyScene(*this);
    const TurretItemPtr veteran = CurrentPlayerData().SelectedTurrets().front();
    veteran->level = 5;
    const TurretItemPtr recruit = CurrentPlayerData().AddTurretToInventory({veteran->turretType, RarityType::Epic});

    ASSERT_TRUE(AppData::CheckTurretTransferPopUp(recruit));
    finger.TapWhenReady("TransferPopup/confirm");
    Relaunch();
    EXPECT_EQ(CurrentPlayerData().SelectedTurrets().front()->rarityType, RarityType::Epic);
}

TEST_F(SaveInGame, LevelUpGemsAreLeftToTheAnnouncement) {
    support::BootToEmptyScene(*this);
    const int64_t gems = Hub().GetCurrencyBalance(CurrencyType::Gem);
    EXPECT_GT(PlayerXpService::GrantXp(5000, "test").LevelUps, 0);
    EXPECT_EQ(Hub().GetCurrencyBalance(CurrencyType::Gem), gems);
}

TEST_F(SaveInGame, SessionsAndBattleCountsOutliveARelaunch) {
    BootTo(foundation::SceneType::Game);
    const int sessions = CurrentProfile().TotalPlaySessions;
    Hub().AddCurrency(3, CurrencyType::SilverKey, false, SinkSourceReason::InGameReward);
    Relaunch();
    EXPECT_EQ(CurrentProfile().TotalPlaySessions, sessions + 1);
    EXPECT_EQ(data::QuestDataCollector::GetDataValue(QuestDataType::Currency, "SilverKey", CollectionSource::Game,
                                                     DataCollectionPeriod::Lifetime),
              3);
}

} // namespace
} // namespace data
