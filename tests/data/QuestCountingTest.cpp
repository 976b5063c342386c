/*
 * Checks how events become quest counters and how quests read them back. Counters live in the
 * profile, split by source, period, data type and key; a grant or a finished battle writes them,
 * and Count or QuestConfig adds them up. The last tests check the shipped quest lists against the
 * chest goals and chapters, so they can fail after a change to the data alone.
 */
#include "battle/flow/InGameDataCollector.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/rewards/ChestResources.h"
#include "data/quests/QuestConfig.h"
#include "data/quests/QuestDataCollector.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using enum DataCollectionPeriod;

class QuestCounting : public support::PlayerFixture {
protected:
    // Adds up the value over all sources, so a test that cares about one source has to go through
    // a quest's TargetSource.
    static int Count(QuestDataType type, const char* key, DataCollectionPeriod period = Lifetime) {
        return QuestDataCollector::GetTotalDataValueOfAllSources(type, key, period);
    }
    Ref<battle::InGameDataCollector> StartBattle() {
        const auto collector = SceneObject::Create("Battle")->AddComponent<battle::InGameDataCollector>();
        Wait(0.2);
        return collector;
    }
};

TEST_F(QuestCounting, AQuestReadsItsKeyOrTypeInItsPlacesAndPeriod) {
    Grant(CurrencyType::SilverKey, 2);
    QuestsCollectionData& counters = QuestDataCollector::CollectionData();
    // Clears the daily counters but leaves the weekly ones. The two silver keys would otherwise
    // raise the first quest sum from 106 to 108.
    counters.OtherResources.DailyData.clear();
    counters.ShopResources.DailyData = {{"Currency", {{"Coin", 100}}}};
    Grant(CurrencyType::Coin, 5);
    Grant(CurrencyType::GoldenKey, 1);

    QuestConfig quest;
    quest.Quest = {QuestDataType::Currency, "Coin"};
    // By default a quest counts its whole data type and ignores the key: 100 coins from the shop,
    // 5 granted and 1 golden key.
    EXPECT_EQ(quest.GetCurrentProgress(), 106);
    quest.RequestedDataType = RequestedDataType::CustomType;
    // CustomType narrows the count to the key, which drops the golden key. The source filter then
    // drops the 100 shop coins as well.
    EXPECT_EQ(quest.GetCurrentProgress(), 105);
    quest.TargetSource = CollectionSource::Other;
    EXPECT_EQ(quest.GetCurrentProgress(), 5);
    // Coins and keys share one entry for their data type.
    EXPECT_EQ(counters.OtherResources.DailyData.size(), 1u);
    EXPECT_EQ(Count(QuestDataType::Currency, "SilverKey", Weekly), 2);
    EXPECT_EQ(Count(QuestDataType::Currency, "SilverKey", Daily), 0);
    EXPECT_EQ(Count(QuestDataType::Currency, "SilverKey", Monthly), 0);
}

TEST_F(QuestCounting, AReplacedProfileKeepsItsOwnCounters) {
    Grant(CurrencyType::Coin, 500);
    // The collector must follow the profile now in place. Holding on to the old counters would
    // give 501 coins, or save them over the new profile.
    Hub().userProfile = std::make_shared<UserProfile>();
    CurrentProfile().QuestResources.DailyMedal = 30;
    Grant(CurrencyType::Coin, 1);
    RestartAndLoad();
    EXPECT_EQ(Count(QuestDataType::Currency, "Coin"), 1);
    EXPECT_EQ(QuestDataCollector::QuestResources().DailyMedal, 30);
}

TEST_F(QuestCounting, ABattleIsReportedOnce) {
    App().EquipTurret(AddToCollection(TurretType::Cannon));
    CurrentInventory().currentChapter = 4;
    QuestDataCollector::CollectionData().GameResources.LifetimeData = {{"UserData", {{"Player Win", 3}}}};
    const Ref<battle::InGameDataCollector> battle = StartBattle();
    battle->CollectKilledBossed("Golem");
    battle->CollectPlacedTower("Cannon");
    // Taken before the chapter moves on, because the result must be booked for the level that was
    // played, not for the one just opened.
    const int won = App().GetCurrentLevelConfig().id;
    ++CurrentInventory().currentChapter; // the win has opened the next one
    // The second report must be ignored, or the kills, the tower and the win would count twice.
    for (int repeat = 0; repeat < 2; ++repeat)
        battle->CollectGameResult(true);

    EXPECT_EQ(Count(QuestDataType::UserData, "Player Win"), won);
    EXPECT_EQ(Count(QuestDataType::KilledEnemies, "Golem"), 1);
    // One boss kill feeds two counters, so quests for enemies and quests for bosses both advance.
    EXPECT_EQ(Count(QuestDataType::KilledBosses, "Golem"), 1);
    EXPECT_EQ(Count(QuestDataType::PlacedTurrets, "Cannon"), 1);

    StartBattle()->CollectGameResult(false);
    // The defeat adds a play but no win. The deck is unchanged, so it does not count as new again.
    EXPECT_EQ(Count(QuestDataType::UserData, "Play Count"), 2);
    EXPECT_EQ(Count(QuestDataType::UserData, "Player Win Normal"), 1);
    EXPECT_EQ(Count(QuestDataType::UserData, "New Deck"), 1);
}

// Adds up the reward amounts without checking their kind, so it suits lists whose quests all pay
// medals.
int MedalsOf(const std::vector<QuestConfig>& quests) {
    int medals = 0;
    for (const QuestConfig& quest : quests)
        medals += quest.QuestReward.Amount;
    return medals;
}

TEST_F(QuestCounting, TheShippedQuestsReachEveryMedalChestAndEveryChapter) {
    const QuestLists& quests = QuestLists::Shipped();
    // Finishing every daily quest must be enough for the last chest goal; the same holds for the
    // weekly list.
    EXPECT_GE(MedalsOf(quests.DailyQuests), App().dailyRewardChestData->dailyChestGoalNumber.back());
    EXPECT_GE(MedalsOf(quests.WeeklyQuests), App().dailyRewardChestData->weeklyChestGoalNumber.back());

    for (const QuestConfig& quest : quests.DailyQuests)
        EXPECT_NE(quest.GetDescription(0), "") << quest.QuestName;
    for (const QuestConfig& quest : quests.WeeklyQuests)
        EXPECT_NE(quest.GetDescription(0), "") << quest.QuestName;
    for (const QuestConfig& quest : quests.LifeTimeQuests)
        EXPECT_NE(quest.GetDescription(1), "") << quest.QuestName;

    // Relies on the chapter quest being first in the list, so reordering the lifetime quests
    // breaks the checks below.
    const DynamicQuestConfig& chapters = quests.LifeTimeQuests.front();
    EXPECT_EQ(chapters.GetTarget(chapters.MaxLevel), App().GetChapters().back()->id)
        << "set its MaxLevel in content/design/Quests.json";
    // The non-breaking space keeps the number on the same line as the word before it.
    EXPECT_EQ(chapters.GetDescription(3), "Complete chapter\u00A03");
}

TEST(QuestTargets, GrowWithTheLevel) {
    using enum QuestTargetFormulaKind;
    for (const auto& [kind, target] :
         {std::pair{None, 0}, {DefaultTarget, 3}, {MultiplyByN, 15}, {BuyItemTarget, 11}, {OfflineCoinTarget, 155}}) {
        // MultiplyByN gives 3 * 5 = 15, while DefaultTarget stays at 3 whatever the level. The
        // extra parentheses keep the macro from splitting the braces at their commas.
        EXPECT_EQ((QuestTargetFormula{kind, 3, 50}.CalculateTarget(5, 3)), target) << EnumName(kind);
    }
}

} // namespace
} // namespace data
