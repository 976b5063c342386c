#include "battle/ui/hand/StatTexts.h"

#include "battle/ui/popups/TurretInfoUI.h"
#include "support/PlayerFixture.h"

namespace battle {
namespace {

using enum StatTypes;
using StatTextsTest = support::PlayerFixture;

DeckItemTurretUpgradeStat Row(StatTypes type, float before, float after) {
    return {"", before, after, type};
}

TEST_F(StatTextsTest, TheBackOfACardShowsValuesAndTheirChange) {
    EXPECT_EQ(FormatCardStat(AttackRate, 1.24f), "1.2");
    EXPECT_EQ(FormatCardStat(CritChance, 15), "15%");
    EXPECT_EQ(FormatCardStat(Damage, 1234), "1,234");
    EXPECT_EQ(FormatCardStatChange(Row(Damage, 120, 120)), "120");
    EXPECT_EQ(FormatCardStatChange(Row(Damage, 120, 150)), "120 <color=green>+ 30</color>");
    EXPECT_EQ(FormatCardStatChange(Row(Damage, 120, 100)), "120 <color=green> -20</color>");
    EXPECT_EQ(FormatCardStatChange(Row(AttackRate, 1.2f, 1)), "1.2 <color=green> -0.2</color>");
    EXPECT_EQ(FormatCardStatChange(Row(AttackRange, 2, 2.5f)), "2 <color=green>+ 0.5</color>");
}

TEST_F(StatTextsTest, TheFaceOfAnUpgradeShowsAmountsOrPercentages) {
    EXPECT_EQ(FormatUpgradePreview(Row(Damage, 100, 120)), "+20");
    EXPECT_EQ(FormatUpgradePreview(Row(AttackSpeed, 1, 1.2f)), "+20%");
    EXPECT_EQ(FormatUpgradePreview(Row(Cooldown, 10, 8)), "-20%");
    EXPECT_EQ(FormatUpgradePreview(Row(CritChance, 10, 15)), "+5%");
    EXPECT_EQ(FormatUpgradePreview(Row(Push, 1, 2)), "+1.0%");
    EXPECT_EQ(FormatUpgradePreview(Row(Radius, 0, 5)), "5");
}

TEST_F(StatTextsTest, TheTowerPopupOrdersItsRowsAndRoundsDamageToEven) {
    EXPECT_EQ(FormatTowerStat(Damage, 12.5f), "12");
    EXPECT_EQ(FormatTowerStat(Damage, 13.5f), "14");
    EXPECT_EQ(FormatTowerStat(AttackRate, 0.75f), "0.8");

    TurretDataDto laser;
    for (const StatTypes type : {HighDamage, IgniteDuration, MediumDamage, Damage})
        laser.stats.push_back({"", {}, type, 10});
    const StatList rows = TurretInfoUI::RowsFor(laser);
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_FLOAT_EQ(rows[0].statValue, 10);
    EXPECT_FLOAT_EQ(rows[1].statValue, 35);
    EXPECT_FLOAT_EQ(rows[2].statValue, 56);
}

} // namespace
} // namespace battle
