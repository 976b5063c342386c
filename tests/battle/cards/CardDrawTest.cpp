#include "battle/cards/DeckItemPickSystem.h"

#include "data/design/battle/DragConfig.h"

#include <gmock/gmock.h>
#include <set>

namespace battle {

namespace {

using testing::Each;
using testing::Not;

constexpr int kSeeds = 300;

CardChoices SmallDeck() {
    CardChoices choices;
    choices.turretWeights = {{TurretType::Cannon, 0.2f}, {TurretType::Mortar, 0.2f}};
    choices.upgradableTurrets = {TurretType::Cannon};
    choices.roads = {RoadType::Straight, RoadType::U,      RoadType::Shift,
                     RoadType::LeftL,    RoadType::RightL, RoadType::Shift2};
    return choices;
}

CardKeys Draw(const CardChoices& choices, int seed, EDrawCategory category, const CardKeys& excluded = {}) {
    Rng random(seed);
    return DeckItemPickSystem(choices, random).Get3FinalItem({category, category, category}, excluded);
}

TEST(CardDrawTest, ThePlanAlternatesRestAndUpgradeAndShrinksToShortChapters) {
    using enum EChunkType;
    Rng random(7);
    std::vector<EChunkType> kinds;
    for (const ChunkInGameData& chunk : DrawCardSystem::GenerateChunks(16, random))
        kinds.push_back(chunk.kind);
    EXPECT_EQ(kinds, (std::vector{Initial, Normal, Rest, Normal, Upgrade, Normal, Rest}));

    Rng expected(7);
    for (int i = 0; i < 6; ++i)
        expected.NextBits();
    EXPECT_EQ(random.NextBits(), expected.NextBits()) << "every phase after the first uses one value";
    EXPECT_EQ(DrawCardSystem::GenerateChunks(3, random).at(0)._max, 2);
    EXPECT_EQ(DrawCardSystem::GenerateChunks(0, random).at(0)._max, 1);
}

TEST(CardDrawTest, AnOfferHasThreeDifferentNewCardsEvenFromASmallDeck) {
    for (int seed = 0; seed < kSeeds; ++seed) {
        for (const auto category :
             {EDrawCategory::Tower, EDrawCategory::UpgradeTower, EDrawCategory::RoadAndFlag, EDrawCategory::Misc}) {
            const CardKeys keys = Draw(SmallDeck(), seed, category, {"Cannon", "Straight"});
            EXPECT_EQ(std::set(keys.begin(), keys.end()).size(), 3u);
            EXPECT_THAT(keys, Each(Not(testing::AnyOf("", "Cannon", "Straight", "Upgrade"))));
            EXPECT_THAT(keys, Not(testing::IsSupersetOf({"Switch", "Move"})));
            EXPECT_FALSE(std::ranges::all_of(keys, DeckItemPickSystem::IsRoadKey));
        }
    }
}

TEST(CardDrawTest, ATradeAvoidsTheUnwantedUnlessTheDeckHasNothingElse) {
    Rng random(7);
    DeckItemPickSystem picker(SmallDeck(), random);
    EXPECT_EQ(picker.GetOneMoreItem(EDrawCategory::Tower, {}, {"Cannon"}), "Mortar");
    EXPECT_EQ(picker.GetOneMoreItem(EDrawCategory::Tower, {"Mortar"}, {"Cannon"}), "Cannon");
}

TEST(CardDrawTest, FallsBackWhenAKindHasNothingToOffer) {
    EXPECT_THAT(Draw(SmallDeck(), 1, EDrawCategory::UpgradeTower),
                testing::UnorderedElementsAre("UpgradeTurret Cannon", "Cannon", "Mortar"));
    EXPECT_THAT(Draw({}, 1, EDrawCategory::Tower), testing::UnorderedElementsAre("ExtraField", "ExtraRange", "Move"));
}

TEST(BattleTuningTest, AnUnplayableCurveIsRefused) {
    for (const auto& [field, value] : {std::pair{&CardCurveConfigDTO::cardNumberScore, 0.0f},
                                       {&CardCurveConfigDTO::frontLoadMultiplier, -1.0f},
                                       {&CardCurveConfigDTO::SinglePathTargetTile, 0.0f},
                                       {&CardCurveConfigDTO::DoublePathTargetTile, 0.0f}}) {
        CardCurveConfig curve;
        CardCurveConfigDTO remote = CardCurveConfigDTO::From(curve);
        remote.*field = value;
        curve.SetData(remote);
        EXPECT_EQ(ToJson(curve).Dump(), ToJson(CardCurveConfig{}).Dump());
    }
}

TEST(BattleTuningTest, TheTransferRecordsCarryEveryValue) {
    const CardCurveConfig curve{true, 1, 2, 3, 4, 5, 6};
    CardCurveConfig curveCopy;
    FromJsonText<CardCurveConfigDTO>(ToJson(CardCurveConfigDTO::From(curve)).Dump()).ApplyTo(curveCopy);
    EXPECT_EQ(ToJson(curveCopy).Dump(), ToJson(curve).Dump());

    const DragConfig drag{1, Ease::OutBack, 2};
    DragConfig dragCopy;
    EXPECT_EQ(DragConfigDTO::From(drag).movementEase, 27);
    DragConfigDTO::From(drag).ApplyTo(dragCopy);
    EXPECT_EQ(ToJson(dragCopy).Dump(), ToJson(drag).Dump());

    const auto phase = FromJsonText<ChunkStaticDataDto>(R"({"chunkTable": {"serializedList": [
        {"key": "Tower", "value": {"startChance": 1}}, {"key": 1, "value": {"startChance": 2}}]}})");
    EXPECT_EQ(phase.chunkTable.ToDictionary().at(EDrawCategory::Tower).startChance, 2);
}

} // namespace

} // namespace battle
