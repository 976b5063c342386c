/*
 * Checks how experience is shared out over the waves of a chapter, by a linear plan and by a
 * curve. The plans are built from small made-up waves, so no battle has to run.
 */
#include "battle/flow/waves/ExperiencePlan.h"

#include <gtest/gtest.h>

#include "data/design/battle/DrawConfig.h"

namespace battle {
namespace {

WaveData Wave(int enemies, int bosses = 0) {
    WaveData wave;
    wave.waveEnemyDatas.push_back({EnemyType::Infantry, 1, 1, enemies});
    wave.waveBossDatas.push_back({BossType::Havoc, 1, 1, bosses});
    return wave;
}

TEST(ExperiencePlan, LinearWavesAreWorthTheSame) {
    // Four waves of 25 each make 100, and 100 / 5 gives 20. In wave 0 ten enemies share 25, so 2.5
    // each; in wave 1 four enemies and a boss get 5 each.
    const ExperiencePlan plan = ExperiencePlan::ApplyLinearXP({Wave(10), Wave(4, 1), Wave(1), Wave(1)}, 5);
    EXPECT_EQ(plan.totalScoreToSuggest, 20);
    EXPECT_EQ(plan.ForWave(0).xpPerNormalEnemyInWave, 2.5f);
    EXPECT_EQ(plan.ForWave(1).xpPerBossInWave, 5);
    // A count of zero must give infinity, a score that is never reached.
    EXPECT_TRUE(std::isinf(ExperiencePlan::ApplyLinearXP({Wave(1)}, 0).totalScoreToSuggest));
}

TEST(ExperiencePlan, TheCurveSpendsItsWholeBudgetBeforeTheLastWave) {
    const CardCurveConfig curve{.CardNumberScore = 10, .FrontLoadMultiplier = 1, .BossWeight = 20};
    // The budget is 9 * 10 = 90. Wave 0 spends 10 * 6 = 60, wave 1 spends 10 * 1 + 20 = 30, and
    // the last wave gets nothing.
    const ExperiencePlan plan = ExperiencePlan::ApplyCurveXp({Wave(10), Wave(10, 1), Wave(10)}, 9, curve);
    EXPECT_FLOAT_EQ(plan.ForWave(0).xpPerNormalEnemyInWave, 6);
    EXPECT_FLOAT_EQ(plan.ForWave(1).xpPerNormalEnemyInWave, 1);
    EXPECT_FLOAT_EQ(plan.ForWave(1).xpPerBossInWave, 20);
    EXPECT_EQ(plan.ForWave(2).xpPerNormalEnemyInWave, 0);

    // A lone wave is also the last, yet takes the whole budget: 90 / 3 = 30.
    EXPECT_FLOAT_EQ(ExperiencePlan::ApplyCurveXp({Wave(3)}, 9, curve).ForWave(0).xpPerNormalEnemyInWave, 30);
    // Here the total weight is zero, and the result must be 0 and not a NaN from the division.
    EXPECT_EQ(ExperiencePlan::ApplyCurveXp({Wave(0, 1)}, 9, {.BossWeight = 0}).ForWave(0).xpPerBossInWave, 0);
}

} // namespace
} // namespace battle
