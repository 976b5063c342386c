/*
 * Checks the campaign content against the code that reads it. One test parses the short text form
 * of wave entries, one walks the starting collection and all chapters to compare the cards and
 * bosses found there with the enums, and one replaces the milestones to try their lookup and the
 * design check. Because the expected cards and bosses come from the enums, adding a turret,
 * ability or boss type without placing it in the content fails here.
 */
#include "data/check/DesignCheck.h"
#include "data/design/cards/DefaultInventoryData.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/rewards/MileStoneRewardData.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using namespace testing;
using CampaignTest = support::PlayerFixture;

template <class Entry>
Entry ReadEntry(const std::string& text, JsonForm form = JsonForm::Content) {
    // Starts from a default entry, so fields that the text does not mention keep their defaults;
    // malformed text throws JsonError.
    Entry entry;
    ReadJson(entry, Json(text), form);
    return entry;
}

template <class Type>
std::vector<Type> EveryType() {
    std::vector<Type> types;
    for (const Type type : EnumValues<Type>()) {
        // None stands for no card or boss and can never appear in the content, so expecting it
        // would always fail.
        if (type != Type::None) types.push_back(type);
    }
    return types;
}

TEST_F(CampaignTest, WaveEntriesHaveAShortFormInContentOnly) {
    // The text order differs from the field order: the leading 6 lands in the last field and L12
    // in the third. The second field, which only P2 sets in the boss entry, stays at 1.
    EXPECT_THAT(ReadEntry<WaveEnemyData>("6 Ranger L12"), FieldsAre(EnemyType::Ranger, 1, 12, 6));
    EXPECT_THAT(ReadEntry<WaveBossData>("1 Havoc L3 P2"), FieldsAre(BossType::Havoc, 2, 3, 1));
    // In turn: nothing, no level, a level without its L, a boss among enemies, swapped parts, and
    // something left over at the end.
    for (const char* broken : {"", "6 Ranger", "6 Ranger 12", "6 Havoc L12", "Ranger 6 L12", "6 Ranger L12 2"})
        EXPECT_THROW(ReadEntry<WaveEnemyData>(broken), JsonError) << broken;
    EXPECT_THROW(ReadEntry<WaveEnemyData>("6 Ranger L12", JsonForm::Stored), JsonError);
}

TEST_F(CampaignTest, UnlocksEveryCardOnceAndShowsEveryBoss) {
    // Cards go into vectors so that one handed out twice shows up as a surplus element. Bosses go
    // into a set, since they may return in several waves.
    std::vector<TurretType> towers;
    std::vector<AbilityType> abilities = {AbilityType::Shield}; // every new collection holds one
    std::set<BossType> bosses;
    for (const TurretItem& card : App().defaultInventoryData->defaultTurrets)
        towers.push_back(card.turretType);
    for (const AbilityItem& card : App().defaultInventoryData->defaultAbilities)
        abilities.push_back(card.abilityType);
    for (const auto& chapter : App().GetChapters()) {
        for (const Reward& reward : chapter->chapterRewards[ChapterConfig::kBattleRewardList].chapterRewards) {
            // For card rewards Amount is not a quantity but the enum value of the card.
            if (reward.rewardType == RewardType::Turret) towers.push_back(static_cast<TurretType>(reward.Amount));
            if (reward.rewardType == RewardType::Ability) abilities.push_back(static_cast<AbilityType>(reward.Amount));
        }
        for (const WaveData& wave : chapter->waveConfig.waveEnemyDatas) {
            for (const WaveBossData& boss : wave.waveBossDatas)
                bosses.insert(boss.bossType);
        }
    }
    EXPECT_THAT(towers, UnorderedElementsAreArray(EveryType<TurretType>()));
    EXPECT_THAT(abilities, UnorderedElementsAreArray(EveryType<AbilityType>()));
    EXPECT_THAT(bosses, UnorderedElementsAreArray(EveryType<BossType>()));
}

TEST_F(CampaignTest, MilestonesAreFoundByChapterAndChecked) {
    MileStoneRewardDataRepository& milestones = *App().mileStoneRewardDataRepository;
    milestones.rewards = {{.chapter = 3, .wave = 10, .category = MilestoneCategory::Blueprint, .item = "Shield"},
                          {.chapter = 1, .wave = 99, .category = MilestoneCategory::Currency, .item = "Gem"},
                          {.chapter = 4,
                           .wave = 5,
                           .category = MilestoneCategory::Joker,
                           .jokerKind = JokerKind::TurretCard,
                           .rarityType = RarityType::Epic}};
    // Asking for 2 finds the milestone whose chapter field is 3.
    EXPECT_THAT(milestones.GetRelatedChapterRewards(2),
                ElementsAre(Property(&MileStoneRewardData::MileStoneId, 10'030'010)));
    // ElementsAre allows no further entries, so the rest of the design data must pass the check
    // without a problem.
    EXPECT_THAT(FindDesignProblems(App()),
                ElementsAre(testing::Field(&DesignProblem::message, HasSubstr("wave 99")),
                            testing::Field(&DesignProblem::message, HasSubstr("names no reward")),
                            testing::Field(&DesignProblem::message, HasSubstr("fits no merge"))));
}

} // namespace
} // namespace data
