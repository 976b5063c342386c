#include "data/CurrentSave.h"
#include "support/GameTest.h"
#include "support/readers/MutantTrial.h"
#include "support/readers/SampleDocuments.h"

namespace {

using engine::Json;
using support::JsonMutation;
using support::Reader;

using MutantScenario = support::GameTest;

TEST(JsonMutation, ReplacesAndRemovesValuesAlsoInsideTexts) {
    const Json document = Json::Parse(R"({"a":[1,2],"b":"{\"c\":3}"})");
    EXPECT_EQ((JsonMutation{"a/1", "null"}.ApplyTo(document).Dump()), R"({"a":[1,null],"b":"{\"c\":3}"})");
    EXPECT_EQ((JsonMutation{"b/c", ""}.ApplyTo(document).Dump()), R"({"a":[1,2],"b":"{}"})");
    EXPECT_THROW((JsonMutation{"a/2", "0"}.ApplyTo(document)), std::invalid_argument);
}

TEST_F(MutantScenario, EveryReaderTakesMutatedAndCutDocuments) {
    const support::Documents samples = support::RecordSampleDocuments(*this);
    support::BootForFeeding(*this, samples);
    EXPECT_THAT(errors, testing::IsEmpty()) << "the samples themselves must be sound";

    engine::Rng random(1);
    for (const auto& [reader, text] : samples) {
        const Json document = Json::Parse(text);
        for (int round = 0; round < 25; ++round)
            support::Feed(*this, reader, JsonMutation::Draw(document, random).ApplyTo(document).Dump());
        support::Feed(*this, reader, text.substr(0, text.size() / 2));
        support::Feed(*this, reader, text);
    }
    errors.clear();
}

TEST_F(MutantScenario, TheGamePlaysOnAMutantOfEachDocument) {
    support::MutantTrial trial(*this);
    for (const Reader reader : engine::EnumValues<Reader>())
        trial.TryAny(reader, 1);
}

TEST_F(MutantScenario, TheCloudsCopyAndTheReceiptsAreTakenUp) {
    support::MutantTrial trial(*this);
    trial.Try(Reader::cloud, {{"progressionData/lastUnlockedChapter", "2147483647"}});
    EXPECT_EQ(data::CurrentProgression().lastUnlockedChapter, 1000);

    trial.Try(Reader::receipts, {{"1/expiry", "9223372036854775807"}});
    EXPECT_EQ(data::CurrentAccount().endSubscriptionsDate.count("sub_gold"), 1u);
}

struct Find {
    const char* name;
    Reader reader;
    JsonMutation mutation;
};

/// Each of these once broke the game.
const Find kFinds[] = {
    // The tutorial follows, with a saved run in the preferences and no boss of its own in the remote values.
    {"ARunOutlivesItsProfile", Reader::profile, {"chestData", "[{}]"}},
    {"ChaptersWithoutEnd", Reader::profile, {"progressionData/lastUnlockedChapter", "2147483647"}},
    {"ADebtOfCountlessChests",
     Reader::profile,
     {"seasonPassState/deferredSeasonEndRewards", R"([{"rewardId": "silver_chest", "amount": 2147483647}])"}},
    {"AMainHallBelowItsFirstLevel", Reader::profile, {"mainHallStatLevels/healthLevel", "-2147483648"}},
    {"CountlessCardOffers", Reader::remote, {"chapter_config/chapter_config/0/card_suggestion", "2147483647"}},
};

class MutantFindScenario : public support::GameTest, public testing::WithParamInterface<Find> {};

TEST_P(MutantFindScenario, IsSurvived) {
    support::MutantTrial(*this).Try(GetParam().reader, {GetParam().mutation});
}

INSTANTIATE_TEST_SUITE_P(Finds, MutantFindScenario, testing::ValuesIn(kFinds),
                         [](const auto& info) { return info.param.name; });

} // namespace
