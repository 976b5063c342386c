/*
 * Checks the design tables and the calculations built on them: the design checker, quest keys,
 * road maps, card and ability numbers, enemy rows, skins, main hall costs and the three-tier
 * offer. Some tests use the tables loaded by the fixture, while others overwrite them with small
 * numbers that can be followed by hand. Broken input is tested next to good input, because the
 * code answers it in different ways: a list of problems, an exception, a null result or a fallback
 * value.
 */
#include "data/check/DesignCheck.h"
#include "data/design/MainHallResources.h"
#include "data/design/cards/AbilityInGameData.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/cards/ItemLevelupCalculator.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/chapters/LayoutMap.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyExcelLevelData.h"
#include "data/design/enemies/EnemyLevelResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/enemies/SkinSet.h"
#include "data/design/enemies/ThrowAnimationEvent.h"
#include "data/design/menus/MenuResources.h"
#include "data/design/shop/ShopResources.h"
#include "data/quests/QuestConfig.h"
#include "support/PlayerFixture.h"

namespace data {
namespace {

using namespace testing;
using DesignTablesTest = support::PlayerFixture;

// Joining file and message lets a matcher name the table, the fault or both.
std::vector<std::string> Messages(const DesignProblems& problems) {
    std::vector<std::string> messages;
    for (const DesignProblem& problem : problems)
        messages.push_back(problem.file + ": " + problem.message);
    return messages;
}

LevelLayout Layout(std::vector<std::string> map) {
    LevelLayout layout{.map = std::move(map)};
    // ReadLayoutMap fills the pieces and positions in place from the text rows, and throws
    // JsonError when the map is malformed.
    ReadLayoutMap(layout);
    return layout;
}

/// Walks the pieces from the hall, end to end, and gives the open end.
Vec3 WalkPath(const LevelLayout& layout, const std::vector<RoadObject>& roads) {
    // The hall and the first piece are neighbouring tiles, so the midpoint between their centres
    // is the edge they share, where the road starts.
    Vec3 end = (layout.mainHallObject.position + roads.at(0).position) / 2.0f;
    for (const RoadObject& road : roads) {
        // A piece is one tile long, so its ends lie half a unit from its centre. A straight runs
        // along its local z axis; a bend enters at -z and leaves at +x.
        const Vec3 first = road.position + road.rotation * Vec3(0, 0, -0.5f);
        const Vec3 second =
            road.position + road.rotation * (road.roadType == RoadType::Straight ? Vec3(0, 0, 0.5f) : Vec3(0.5f, 0, 0));
        // A piece may be laid in either direction, so one of its two ends has to touch the point
        // reached so far. The tolerance absorbs rounding from the rotation.
        EXPECT_LT(std::min(Distance(first, end), Distance(second, end)), 0.01f) << layout.name;
        // Leave through the end that is farther from the joint.
        end = Distance(first, end) < Distance(second, end) ? second : first;
    }
    return end;
}

TEST_F(DesignTablesTest, ShippedTablesPassTheCheckAndBrokenOnesDoNot) {
    // The untouched tables must give an empty list first; otherwise the messages expected below
    // could not be tied to the damage done here.
    EXPECT_THAT(Messages(FindDesignProblems(App())), IsEmpty());

    ChapterConfig& chapter = *App().GetChapters()[0];
    // Seven separate faults follow, each in a different table or field. The matcher accepts
    // exactly seven messages in whatever order, so a fault that is missed, or reported twice,
    // fails the test.
    chapter.waveConfig.waveEnemyDatas[0].waveEnemyDatas[0].spawnPoint = 2;
    chapter.layoutConfig.levelLayouts[1].miscObjects.clear();
    chapter.levelName = "NoSuchKey";
    App().shopResources->eventOffers.clear();
    App().deckItemResources->turrets.back()->id = App().deckItemResources->turrets.front()->id;
    std::erase_if(App().languageIconResources->languageIcons,
                  [](const LanguageIconData& icon) { return icon.localeId == "fa"; });
    App().towerDataResources->sheetTowerData.erase(App().towerDataResources->sheetTowerData.begin());
    EXPECT_THAT(Messages(FindDesignProblems(App())),
                UnorderedElementsAre(HasSubstr("chapters/01: wave 1: no spawn point 2"), HasSubstr("no obstacle"),
                                     HasSubstr("NoSuchKey"), HasSubstr("Cannon must have one row"),
                                     HasSubstr("cards/DeckItems: two rows have the id"),
                                     HasSubstr("eventOffers must list 'easter_pack'"),
                                     HasSubstr("the language 'fa' has no entry")));
}

TEST(QuestKeys, AQuestThatCouldNeverCountIsAProblem) {
    using enum QuestDataType;
    using enum RequestedDataType;
    // A custom quest's key must match a name its data type knows: "Play Count" passes with its
    // space and fails without it, and a turret name is no ability. A BaseDataType quest takes an
    // empty key, and a filled one is a problem.
    for (const auto& [kind, type, key, isSound] : {std::tuple{CustomType, UserData, "Play Count", true},
                                                   {CustomType, UserData, "PlayCount", false},
                                                   {CustomType, AbilityUse, "Shield", true},
                                                   {CustomType, AbilityUse, "Cannon", false},
                                                   {CustomType, KilledEnemies, "Havoc", true},
                                                   {BaseDataType, AbilityUse, "", true},
                                                   {BaseDataType, AbilityUse, "Shield", false}}) {
        QuestConfig quest;
        quest.RequestedDataType = kind;
        quest.Quest = {type, key};
        DesignProblems problems;
        CheckQuests({.DailyQuests = {quest}}, problems);
        EXPECT_EQ(problems.empty(), isSound) << EnumName(type) << " " << key;
    }
}

TEST(QuestKeys, TwoQuestsOfOneNameAreAProblem) {
    QuestConfig quest;
    quest.QuestName = "DailyLogin";
    DesignProblems problems;
    // The same quest stands in the daily and the weekly list, so names have to be unique across
    // both. The pair gives one message, not one for each quest.
    CheckQuests({.DailyQuests = {quest}, .WeeklyQuests = {quest}}, problems);
    EXPECT_THAT(Messages(problems), ElementsAre("Quests: two quests are called DailyLogin"));
}

TEST_F(DesignTablesTest, MapsBecomePiecesThatJoinUp) {
    // The hall H is the middle tile and so the origin; columns grow with x and rows fall with z.
    // Here # is the first road, = the second, o a small obstacle, a 2 by 2 block of O one large
    // obstacle, and - a road piece off the paths. Spaces are no tiles: 25 - 4 = 21.
    const LevelLayout layout = Layout({"OO.#.", "OO.#o", "==H#.", "=..  ", "=.-  "});
    EXPECT_EQ(layout.tilesPosition.size(), 21u);
    // An entry lies on the outer edge of the last road tile. The first road ends at x 1, z 2, and
    // half a tile more gives 2.5.
    EXPECT_THAT(layout.entryPoints, ElementsAre(Vec3(1, 0, 2.5f), Vec3(-2, 0, -2.5f)));
    // The hall turns to face the first road, which leaves it on the right.
    EXPECT_LT(Distance(layout.mainHallObject.rotation * kForward, kRight), 0.01f);
    // The block's four tiles span x -2 to -1 and z 1 to 2, so the single object sits at their
    // centre, -1.5 and 1.5.
    EXPECT_THAT(layout.miscObjects, ElementsAre(testing::Field(&MiscObject::position, Vec3(2, 0, 1)),
                                                testing::Field(&MiscObject::position, Vec3(-1.5f, 0, 1.5f))));
    EXPECT_EQ(layout.nonPathRoadObjects.size(), 1u);

    // This road leaves below the hall and circles the map. Its last tile, at x -1, z -2, is
    // entered from the left, so the open end is its right edge at x -0.5, inside the map.
    const LevelLayout winding = Layout({"#####", "#...#", "#.H.#", "#.###", "##..."});
    EXPECT_LT(Distance(WalkPath(winding, winding.roadObjects), Vec3(-0.5f, 0, -2)), 0.01f);
    EXPECT_LT(Distance(WalkPath(layout, layout.secondRoadObjects), layout.entryPoints[1]), 0.01f);
}

TEST_F(DesignTablesTest, BrokenMapsAreRefused) {
    // In order: no hall, no road, roads on two sides of the hall, a road tile cut off from the
    // rest, a lone O without its block, and an unknown character.
    for (const char* row : {"..##", "H...", "#H#.", "H#.#", "H#O.", "H#?."})
        EXPECT_THROW(Layout({row}), JsonError) << row;
}

TEST_F(DesignTablesTest, ChapterTitlesLoseTheirNumber) {
    // Digits with their dot are removed along with the outer spaces. A dot with no digit before it
    // belongs to the title and stays.
    EXPECT_EQ(StripChapterNumber("3.  Twin Pass "), "Twin Pass");
    EXPECT_EQ(StripChapterNumber(".hidden "), ".hidden");
    EXPECT_EQ(StripChapterNumber(" Meadow"), "Meadow");
}

TEST_F(DesignTablesTest, TowerNumbersGrowWithRankAndLevel) {
    TowerDataResources& towers = *App().towerDataResources;
    // Replaces the whole resource, so only the rows and rank multipliers given here count. Rare
    // doubles damage and takes 0.9 of the attack rate.
    towers = {{{TurretType::Cannon, 100, 2, 10, 1.2f, 50}, {TurretType::Laser, 10, 1, 0, 1}},
              {{RarityType::Rare, 2}},
              {{RarityType::Rare, 0.9f}}};
    const TurretItem cannon{TurretType::Cannon, RarityType::Rare, ClassType::None, 4};
    EXPECT_FLOAT_EQ(ItemLevelupCalculator::CalculateTurretBaseDamage(cannon), 2 * 157.6f);
    // The rate of 2 from the row times 0.9 for Rare gives 1.8.
    EXPECT_FLOAT_EQ(ItemLevelupCalculator::CalculateRankAttackRate(cannon), 1.8f);
    EXPECT_FLOAT_EQ(ItemLevelupCalculator::CalculateHealth(cannon), 100);
    // Epic has no multiplier in this table, so it counts as 1 and the level 0 card keeps the base
    // damage of 100.
    EXPECT_FLOAT_EQ(ItemLevelupCalculator::CalculateTurretBaseDamage({TurretType::Cannon, RarityType::Epic}), 100);

    const TurretItem laser{TurretType::Laser, RarityType::Rare};
    EXPECT_FLOAT_EQ(ItemLevelupCalculator::CalculateLaserDamageWithStep(laser, 1), 70);
    towers.laserDamageRankMultipliers = {{RarityType::Rare, 3}};
    EXPECT_FLOAT_EQ(ItemLevelupCalculator::CalculateLaserDamageWithStep(laser, 2), 168);
    // Mines has no row here. The lookup must throw rather than return a zero that would pass for a
    // real health value.
    EXPECT_THROW(ItemLevelupCalculator::CalculateHealth({TurretType::Mines}), std::out_of_range);
}

TEST_F(DesignTablesTest, AbilitiesFallBackInRankAndUpgradeFromTheirStartingNumbers) {
    AbilityData ability;
    ReadJson(
        ability,
        Json::Parse(R"({"baseStats": ["Damage 100", "Radius 2"], "growingStats": ["Damage"], "percentageMultiplier": 10,
        "staticUpgradeData": [{"upgrades": ["Damage Addition 50"]}, {"upgrades": ["Damage MultiplyBaseStat 2"]}]})"),
        JsonForm::Content);
    // Only Uncommon and Epic get levels, so the other ranks show the fallback to the nearest lower
    // one.
    ability.BuildLevels({{RarityType::Uncommon, 1}, {RarityType::Epic, 3}});
    // Rare uses Uncommon, and level 99 is held to the last one, 19: 100 plus 19 steps of 10
    // percent is 290. Below, level -1 is held to 0 and Legendary uses Epic's factor 3, giving 300.
    EXPECT_FLOAT_EQ(StatValue(ability.GetStats(99, RarityType::Rare), StatTypes::Damage), 290);
    EXPECT_FLOAT_EQ(StatValue(ability.GetStats(-1, RarityType::Legendary), StatTypes::Damage), 300);
    // Radius is not among the growing stats, so neither level 5 nor Epic's factor changes it.
    EXPECT_FLOAT_EQ(StatValue(ability.GetStats(5, RarityType::Epic), StatTypes::Radius), 2);
    // There is no rank below Common to fall back to, so the result is empty and an error is
    // logged.
    EXPECT_THAT(ability.GetStats(0, RarityType::Common), IsEmpty());
    ExpectError("No ability stats are configured");

    Object listener;
    std::vector<float> announced;
    AbilityInGameData::OnUpgrade.Subscribe(&listener, [&](const AbilityInGameData& upgraded) {
        announced.push_back(upgraded.GetStateValue(StatTypes::Damage));
    });
    AbilityInGameData inGame(ability, {AbilityType::RainBomb, RarityType::Uncommon});
    // Three calls raise only two events, showing 100 and 150, while the final damage of 200 is
    // never announced. Do not take the announced number for the end state. The doubling works on
    // the starting 100; on 150 it would give 300.
    for (int i = 0; i < 3; ++i)
        inGame.Upgrade();
    EXPECT_THAT(announced, ElementsAre(100, 150));
    EXPECT_FLOAT_EQ(inGame.GetStateValue(StatTypes::Damage), 200);
    EXPECT_TRUE(inGame.MaximumReached());
}

TEST_F(DesignTablesTest, EnemiesTakeTheNumbersOfTheirLevel) {
    const EnemyLevelData& level = *App().GetEnemyLevelDataAt(EnemyType::Infantry, 10);
    EnemyData enemy = *App().GetEnemyDataByType(EnemyType::Infantry);
    EXPECT_GT(level.MaxHealth, StatValue(enemy.stats, StatTypes::MaxHealth));
    // Works on a copy, so the shared enemy table keeps its base numbers.
    enemy.SetStat(level);
    EXPECT_EQ(StatValue(enemy.stats, StatTypes::MaxHealth), level.MaxHealth);
    EXPECT_EQ(App().GetEnemyLevelDataAt(EnemyType::Infantry, 0), nullptr);

    // A row without an attack rate yields three stats instead of a fourth one that is zero.
    EnemyLevelData unarmed;
    unarmed.SyncStats();
    EXPECT_EQ(unarmed.enemyStats.size(), 3u);

    const EnemyAnimationData walk;
    // Speed is the first number divided by the second, held between 0.2 and 3: 2 / 4 is 0.5, 30 /
    // 4 is cut to 3, and 0.1 / 4 is raised to 0.2. A zero divisor gives 1, and a speed of zero
    // stays 0 instead of rising to the minimum.
    EXPECT_THAT((std::array{walk.GetPlaybackSpeed(2, 4), walk.GetPlaybackSpeed(30, 4), walk.GetPlaybackSpeed(0.1f, 4),
                            walk.GetPlaybackSpeed(1, 0), walk.GetPlaybackSpeed(0, 4)}),
                ElementsAre(0.5f, 3, 0.2f, 1, 0));
}

TEST_F(DesignTablesTest, SkinsFallBackToTheRangeBelow) {
    // The ranges are out of order on purpose of the case, and 6 to 9 has no skin. Level 7
    // therefore takes the range below, 0 takes the lowest and 25 the highest; the set's own
    // fallback is used only when there are no ranges.
    const TroopSkinSet set{"Set", Prefab("fallback"), {{10, 20, Prefab("late")}, {1, 5, Prefab("early")}, {6, 9, {}}}};
    for (const auto& [level, skin] : {std::pair{0, "early"}, {3, "early"}, {7, "early"}, {10, "late"}, {25, "late"}}) {
        EXPECT_EQ(set.GetSkinTemplateForLevel(level).Path(), skin) << level;
    }
    EXPECT_EQ((TroopSkinSet{"Set", Prefab("fallback")}.GetSkinTemplateForLevel(1).Path()), "fallback");
}

TEST_F(DesignTablesTest, MainHallFormulasAndCostTexts) {
    EXPECT_EQ(MainHallStatMultiplier::MainHallHealth(3), 6500);
    EXPECT_NEAR(MainHallStatMultiplier::MainHallDamage(10), 157.3251f, 0.001f);
    EXPECT_NEAR(MainHallStatMultiplier::MainHallAttackRate(10), 0.9044f, 0.0001f);
    // Halves go to the even neighbour: 2.5 becomes 2, but 3.5 becomes 4. Outer spaces are ignored,
    // and text that is no number gives nullopt rather than zero.
    for (const auto& [text, number] : {std::pair{" 12 ", 12}, {"2.5", 2}, {"3.5", 4}, {"-1.5", -2}}) {
        EXPECT_EQ(MainHallUpgradeCostResources::TryParseWholeNumber(text), number) << text;
    }
    EXPECT_EQ(MainHallUpgradeCostResources::TryParseWholeNumber("x"), std::nullopt);
}

TEST_F(DesignTablesTest, TheThreeTierOfferNamesItsFirstProblem) {
    using Id = MiniMidiMaxiTierId;
    // The lambdas capture nothing, so they convert to plain function pointers. Checks run in a
    // fixed order: making Midi's id Mini also removes Midi, yet the duplicate is what gets named.
    const std::pair<const char*, void (*)(MiniMidiMaxiConfig&)> cases[] = {
        {"Cooldown duration must be greater than zero.", [](auto& offer) { offer.cooldownDays = 0; }},
        {"Tier identifiers must be unique.", [](auto& offer) { offer.tiers[1].id = Id::Mini; }},
        {"Tier All is missing.", [](auto& offer) { offer.tiers.pop_back(); }},
        {"Tier Midi has no SKU.", [](auto& offer) { offer.tiers[1].sku = " "; }},
        {"Tier Maxi contains an invalid reward.", [](auto& offer) { offer.tiers[2].rewards[0].amount = 0; }},
        {"The All tier must", [](auto& offer) { offer.tiers[3].includedTiers.push_back(Id::Mini); }},
    };
    for (const auto& [expected, spoil] : cases) {
        // A fresh copy for each case keeps the damage of one from hiding the next.
        MiniMidiMaxiConfig offer = App().shopResources->miniMidiMaxiConfig;
        spoil(offer);
        std::string error;
        EXPECT_FALSE(offer.IsValid(error));
        EXPECT_THAT(error, StartsWith(expected));
    }
}

TEST_F(DesignTablesTest, ASheetRowBecomesALevelRow) {
    // The cells are raw sheet text. "Null" in the attack rate leaves that stat out, "Fast" becomes
    // a movement speed of 0.38, and numbers are parsed from their strings.
    EnemyExcelLevelData cells{"Ranger", "", "3", "120.5", "8", "Null", "Fast", "FALSE", "1", "Air", "Null", 2};
    const EnemyLevelData row = cells.ToLevelData();
    EXPECT_EQ(row.EnemyType, EnemyType::Ranger);
    EXPECT_EQ(row.Target, TargetType::Air);
    EXPECT_FALSE(row.IsFlying);
    EXPECT_THAT(row.enemyStats, SizeIs(3)) << "no attack rate";
    EXPECT_FLOAT_EQ(StatValue(row.enemyStats, StatTypes::MaxHealth), 120.5f);
    EXPECT_FLOAT_EQ(StatValue(row.enemyStats, StatTypes::MovementSpeed), 0.38f);

    // Damage is required, so the "Null" that is fine for the attack rate throws here.
    cells.Damage = "Null";
    EXPECT_THROW(cells.ToLevelData(), std::invalid_argument);
}

TEST_F(DesignTablesTest, TheEnemyTuningSurvivesTheWayThroughItsPayload) {
    // Neighbouring fields get different values, so one that is dropped or swapped on the way
    // changes the JSON.
    const EnemyConfig authored{2,
                               3,
                               4,
                               5,
                               6,
                               true,
                               -1,
                               1,
                               {{EnemyType::Ranger, {1, 2, 3}}},
                               {{BossType::Freya, {4, 5, 6}}},
                               {{EnemyType::Chicken, 2, 3, 4, 5}}};
    EnemyConfig received;
    // The trip goes from config to payload, to JSON, and back into a default config. Comparing the
    // dumps covers nested lists without naming their fields.
    EnemyConfigDTO::FromJson(EnemyConfigDTO::From(authored).ToJson()).ApplyTo(received);
    EXPECT_EQ(ToJson(received).Dump(), ToJson(authored).Dump());
}

TEST_F(DesignTablesTest, AThrowReachesItsListenersUntilTheyLeave) {
    const auto event = SceneObject::Create("Thrower")->AddComponent<ThrowAnimationEvent>();
    int throws = 0;
    event->Subscribe(App(), [&] { ++throws; });
    event->Action();
    // The second Action comes after the listener has left, so the count must stay at 1.
    event->UnSubscribe(App());
    event->Action();
    EXPECT_EQ(throws, 1);
}

} // namespace
} // namespace data
