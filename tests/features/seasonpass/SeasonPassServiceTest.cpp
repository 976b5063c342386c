#include "features/seasonpass/service/SeasonPassService.h"
#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/rewards/SeasonPassCalendar.h"
#include "data/design/rewards/SeasonPassSheet.h"
#include "data/files/DataSecurityManager.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/core/Worker.h"
#include "features/seasonpass/service/SeasonPassStateStore.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"
#include "foundation/text/StringTables.h"
#include "platform/Files.h"
#include "support/PlayerFixture.h"
#include <gmock/gmock.h>

namespace features {

namespace {

using enum SeasonPassFailure;
using Result = SeasonPassActionResult;
using testing::ElementsAre;

class FailingStore : public DataHubSeasonPassStateStore {
public:
    bool HasPendingSave() const override { return fails; }
    Task<bool> SaveAsync() override { co_return !fails; }
    bool fails = false;
};

Task<> Keep(Task<Result> operation, std::shared_ptr<std::optional<Result>> answer) {
    *answer = co_await operation;
}

class SeasonPassServiceTest : public support::PlayerFixture {
protected:
    SeasonPassServiceTest() {
        Time::SetVirtualDate(DateTime::Utc(2026, 3, 10));
        CurrentProgression().lastUnlockedChapter = 2;
        AddToDeck(TurretType::Cannon);
        for (int level = 1; level <= 30; ++level)
            config->levels.push_back({level, {{"coin", 100}}, {{"gem", 10}}, {{"silver_chest", 3}}});
        Finish(service->InitializeAsync());
    }

    Result Finish(Task<Result> operation) {
        const auto answer = std::make_shared<std::optional<Result>>();
        StartDetached(Keep(std::move(operation), answer));
        WaitUntil([&] { return answer->has_value(); }, 5);
        return answer->value();
    }

    static SeasonPassProfileState& State() { return CurrentProfile().seasonPassState; }

    std::shared_ptr<SeasonPassConfigSO> config = std::make_shared<SeasonPassConfigSO>();
    std::shared_ptr<FailingStore> store = std::make_shared<FailingStore>();
    std::shared_ptr<SeasonPassService> service = std::make_shared<SeasonPassService>(config, nullptr, store);
};

TEST(SeasonPassRules, ScoreBecomesLevelsChestsAndGemPrices) {
    const SeasonPassConfigSO config;
    const std::pair<int, int> levels[] = {{-5, 0},  {49, 0},    {50, 1},    {399, 7},   {400, 8},
                                          {500, 9}, {2599, 29}, {2699, 30}, {2700, 31}, {9999, 50}};
    for (const auto& [score, level] : levels)
        EXPECT_EQ(SeasonPassProgress::Of(config, score).ProgressionLevel, level) << score;
    EXPECT_EQ(SeasonPassProgress::Of(config, 2730).ScoreIntoLevel, 30);
    EXPECT_EQ(config.CalculateGemCost(50), 31);
    EXPECT_EQ(config.CalculateGemCost(1), 1);
    const SeasonPassPeriod december = SeasonPassCalendar::GetPeriod(DateTime::Utc(2026, 12, 31, 23, 59, 59));
    EXPECT_EQ(december.Key, "2026-12");
    EXPECT_EQ(december.EndUtc, DateTime::Utc(2027, 1, 1));
}

TEST(SeasonPassRules, ValidationNamesEachProblemInOrder) {
    SeasonPassConfigSO config;
    config.legendaryOffer.productId = "SEASON_PASS_EPIC ";
    config.rewardCatalog.rewards.push_back({.id = "Coin", .rewardType = RewardType::DailyMedal});
    config.levels.push_back({2, {{" Gold-Chest", 1}}, {{"ruby", 0}}, {}});
    EXPECT_THAT(config.GetValidationErrors(),
                ElementsAre("Epic and Legendary passes must use different product IDs.",
                            "Reward ID 'coin' is duplicated.",
                            "Reward 'coin' uses unsupported standard reward type 'DailyMedal'.",
                            "Expected exactly 30 reward rows, but found 1.",
                            "Reward rows must be sequential. Expected level 1, but found 2.",
                            "Level 2 Epic reward amount must be greater than zero.",
                            "Level 2 Epic reward ID 'ruby' is missing from the catalog.",
                            "Level 2 Legendary reward is missing."));
}

TEST(SeasonPassRules, ASheetBecomesTheLevelTableOrNamesItsFaults) {
    SeasonPassConfigSO config;
    config.maximumLevel = config.earlyLevelEnd = 1;
    const auto sheet =
        SeasonPassSheet::Read("Level\r\n1,coin,500,\"Gold Chest\",1,gem,20,\"a, note\"\r\n,,,\r\n", config);
    EXPECT_THAT(sheet.errors, ElementsAre());
    EXPECT_EQ(sheet.levels.at(0).epicReward->rewardId, "gold_chest");
    EXPECT_EQ(sheet.levels.at(0).legendaryReward->amount, 20);
    EXPECT_THAT(SeasonPassSheet::Read("Level\n1,coin,\"2,5\",,,gem,4294967297", config).errors,
                ElementsAre("Level 1 Free reward amount must be greater than zero.", "Level 1 Epic reward is missing.",
                            "Level 1 Legendary reward amount must be greater than zero."));
}

TEST(SeasonPassRules, AnOfferSumsItsTrackAndListsTheBestFirst) {
    SeasonPassConfigSO config;
    const SeasonPassRewardSlot slots[] = {
        {"coin", 7}, {"GEM", 10}, {"platinum_chest", 1}, {"gem", 5}, {"legendary_skill", 2}};
    for (const SeasonPassRewardSlot& slot : slots)
        config.levels.push_back({int(config.levels.size()) + 1, {}, slot, {}});
    EXPECT_EQ(ToJson(SeasonPassUIUtility::GetOfferPreview(config, SeasonPassTrack::Epic, 2)).Dump(),
              R"([{"rewardId":"gem","amount":15},{"rewardId":"legendary_skill","amount":2}])");
    EXPECT_EQ(SeasonPassUIUtility::HumanizeId("gem-pack__big"), "Gem Pack Big");
}

TEST_F(SeasonPassServiceTest, APaidPassCountsForTheSeasonInWhichItArrives) {
    State().totalScore = 50;
    State().legendaryPassOwned = true;
    StartDetached(Discard(service->ClaimRewardAsync(SeasonPassTrack::Legendary, 1)));
    ASSERT_EQ(State().deferredSeasonEndRewards.size(), 1u) << "the chests are still being opened";
    CurrentProfile().paidPasses = {SeasonPassTrack::Epic, SeasonPassTrack::Legendary};
    StartDetached(Discard(service->ActivatePaidTrackAsync(SeasonPassTrack::Epic)));
    EXPECT_TRUE(State().epicPassOwned);
    EXPECT_TRUE(Finish(service->ClaimRewardAsync(SeasonPassTrack::Epic, 1)).Success());
    EXPECT_THAT(CurrentProfile().paidPasses, ElementsAre(SeasonPassTrack::Legendary)) << "owned twice";

    Time::SetVirtualDate(DateTime::Utc(2026, 4, 1));
    StartDetached(Discard(service->ActivatePaidTrackAsync(SeasonPassTrack::Legendary)));
    StartDetached(Discard(service->AddScoreAsync(20)));
    EXPECT_TRUE(State().legendaryPassOwned) << "also before the old season's debts are paid";
    EXPECT_EQ(State().totalScore, 20);
    EXPECT_FALSE(State().epicPassOwned);
    EXPECT_THAT(CurrentProfile().paidPasses, ElementsAre());
}

TEST_F(SeasonPassServiceTest, ClaimingEverythingStopsAtAnEmptyCellAndKeepsWhatCameBefore) {
    State().totalScore = 150;
    config->levels[1].freeReward.reset();
    const Result result = Finish(service->ClaimAllAvailableAsync());
    EXPECT_EQ(result.Failure, InvalidConfiguration);
    EXPECT_TRUE(result.GrantedRewards.HasRewards());
    EXPECT_THAT(State().claimedFreeLevels, ElementsAre(1));
}

TEST_F(SeasonPassServiceTest, ScoreAnnouncesLevelsAndBonusChestsOnceUnlocked) {
    std::vector<int> unlocked;
    service->LevelUnlocked.Subscribe(service.get(), [&](int level) { unlocked.push_back(level); });
    State().totalScore = 2550;
    EXPECT_EQ(Finish(service->AddScoreAsync(0)).Failure, InvalidAmount);
    EXPECT_TRUE(Finish(service->AddScoreAsync(250)).Success());
    EXPECT_THAT(unlocked, ElementsAre(30, 31, 32));
    EXPECT_EQ(Finish(service->TryGemStepUpAsync()).Failure, MaximumLevelReached);
    EXPECT_TRUE(Finish(service->ClaimExtraRewardAsync()).Success());
    EXPECT_TRUE(Finish(service->ClaimExtraRewardAsync()).Success());
    EXPECT_EQ(Finish(service->ClaimExtraRewardAsync()).Failure, NoClaimableRewards);

    CurrentProgression().lastUnlockedChapter = 1;
    EXPECT_EQ(Finish(service->AddScoreAsync(5)).Message, "Season Pass unlocks after completing Chapter 2.");
    EXPECT_EQ(State().totalScore, 2800);
}

TEST_F(SeasonPassServiceTest, ARefusalNamesTheRewardInThePlayersLanguage) {
    State().totalScore = 150;
    EXPECT_EQ(Finish(service->ClaimRewardAsync(SeasonPassTrack::Epic, 1)).Message, "Epic pass is not owned.");
    StringTables::SetSelectedLocale("ru");
    EXPECT_EQ(Finish(service->ClaimRewardAsync(SeasonPassTrack::Epic, 1)).Message, "Эпический пропуск не куплен.");
    EXPECT_EQ(Finish(service->ClaimRewardAsync(SeasonPassTrack::Free, 9)).Message, "Уровень\u00A09 ещё не открыт.");
}

TEST_F(SeasonPassServiceTest, ARewardIsGrantedOnceEvenIfItsSaveFails) {
    State().totalScore = 150;
    const int64_t coins = Balance(CurrencyType::Coin);
    EXPECT_EQ(Finish(service->ClaimRewardAsync(SeasonPassTrack::Epic, 4)).Failure, LevelLocked);
    EXPECT_EQ(Finish(service->ClaimRewardAsync(SeasonPassTrack::Epic, 2)).Failure, TrackNotOwned);
    store->fails = true;
    EXPECT_EQ(Finish(service->ClaimRewardAsync(SeasonPassTrack::Free, 2)).Failure, PersistenceFailed);
    store->fails = false;
    EXPECT_EQ(Finish(service->ClaimRewardAsync(SeasonPassTrack::Free, 2)).Failure, AlreadyClaimed);
    EXPECT_EQ(Finish(service->ClaimAllAvailableAsync()).GrantedRewards.rewardItems.at(0).amount, 200);
    EXPECT_EQ(Finish(service->ClaimAllAvailableAsync()).Failure, NoClaimableRewards);
    EXPECT_EQ(Balance(CurrencyType::Coin), coins + 300);
}

TEST_F(SeasonPassServiceTest, ACancelledCallerCannotLeaveChestsOpenedButUnclaimed) {
    State().totalScore = 50;
    State().legendaryPassOwned = true;
    StartDetached(Discard(service->ClaimRewardAsync(SeasonPassTrack::Legendary, 1))).Cancel();
    EXPECT_EQ(Finish(service->ClaimRewardAsync(SeasonPassTrack::Legendary, 1)).Failure, AlreadyClaimed);
}

TEST_F(SeasonPassServiceTest, SteppingUpCostsTheMissingScoreInGems) {
    State().totalScore = 420;
    Hub().OverrideCurrency(49, CurrencyType::Gem);
    EXPECT_EQ(Finish(service->TryGemStepUpAsync()).Failure, InsufficientGems);
    Grant(CurrencyType::Gem, 1);
    EXPECT_EQ(Finish(service->TryGemStepUpAsync()).ScoreAdded, 80);
    EXPECT_EQ(State().totalScore, 500);
    EXPECT_EQ(Balance(CurrencyType::Gem), 0);
}

TEST_F(SeasonPassServiceTest, ANewMonthPaysWhatWasUnclaimedOnceTheDebtIsSaved) {
    State().totalScore = 520;
    State().epicPassOwned = true;
    State().claimedFreeLevels = {1, 2, 3, 4, 5};
    State().claimedEpicLevels = {1, 2};
    const int64_t gems = Balance(CurrencyType::Gem);
    Time::SetVirtualDate(DateTime::Utc(2026, 4, 1));
    store->fails = true;
    EXPECT_FALSE(Finish(service->InitializeAsync()).GrantedRewards.HasRewards());
    ExpectError("rollover debt could not be persisted");

    store->fails = false;
    Finish(service->InitializeAsync());
    Finish(service->InitializeAsync());
    EXPECT_EQ(Balance(CurrencyType::Gem), gems + 70);
    EXPECT_EQ(ToJson(State().pendingSeasonEndSummary).Dump(),
              R"([{"rewardId":"gem","amount":70},{"rewardId":"coin","amount":400}])");
    EXPECT_EQ(State().seasonKey, "2026-04");
    EXPECT_EQ(State().totalScore, 0);
    EXPECT_FALSE(State().epicPassOwned);
}

TEST_F(SeasonPassServiceTest, EverySaveHoldsAnOwedChestOrItsContentsAndNeverBoth) {
    State().totalScore = 50;
    State().legendaryPassOwned = true;
    Time::SetVirtualDate(DateTime::Utc(2026, 4, 1));
    const auto service = std::make_shared<SeasonPassService>(config);
    StartDetached(Discard(service->InitializeAsync()));
    std::set<std::pair<int, int64_t>> saved;
    do {
        Step();
        Worker::Drain();
        const std::string text = Device().files->Read(DataHub::kProfileFileName).value();
        const auto profile = FromJsonText<UserProfile>(DataSecurityManager::EnsureChecksum(text).value());
        const SeasonPassRecords& owed = profile.seasonPassState.deferredSeasonEndRewards;
        saved.emplace(owed.empty() ? 0 : owed.back().amount, profile.earnedCoin);
    } while (!State().deferredSeasonEndRewards.empty());
    EXPECT_THAT(saved, testing::SizeIs(4)) << "one for each number of chests";
}

TEST_F(SeasonPassServiceTest, ASeasonThatAWrongDateEndedComesBack) {
    State().totalScore = 520;
    State().epicPassOwned = true;
    const int64_t gems = Balance(CurrencyType::Gem);
    const auto comeBackOn = [this](DateTime date) {
        Time::SetVirtualDate(date);
        Finish(service->InitializeAsync());
        return State().seasonKey.value();
    };
    EXPECT_EQ(comeBackOn(DateTime::Utc(2026, 2, 10)), "2026-03") << "no month comes after a later one";
    EXPECT_EQ(comeBackOn(DateTime::Utc(2026, 4, 1)), "2026-04");
    EXPECT_EQ(Balance(CurrencyType::Gem), gems + 90);
    Finish(service->AddScoreAsync(60));

    app::TimeManager::SetServerTime(DateTime::Utc(2026, 3, 31, 18));
    Finish(service->InitializeAsync());
    EXPECT_EQ(State().seasonKey, "2026-03");
    EXPECT_EQ(State().totalScore, 530) << "with the points that had not reached a level";
    EXPECT_TRUE(State().epicPassOwned);
    EXPECT_EQ(Finish(service->ClaimAllAvailableAsync()).Failure, NoClaimableRewards);
    EXPECT_THAT(State().endedSeasons, testing::IsEmpty());
}

TEST_F(SeasonPassServiceTest, APassBoughtUnderAnOldDateHoldsForTheRightSeason) {
    Time::SetVirtualDate(DateTime::Utc(2026, 1, 20));
    CurrentProfile().paidPasses = {SeasonPassTrack::Epic};
    Finish(service->ActivatePaidTrackAsync(SeasonPassTrack::Epic));
    for (const int month : {4, 5}) {
        app::TimeManager::SetServerTime(DateTime::Utc(2026, month, 2));
        Finish(service->InitializeAsync());
        EXPECT_EQ(State().epicPassOwned, month == 4) << month;
    }
}

} // namespace

} // namespace features
