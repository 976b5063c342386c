#include "battle/flow/waves/ExperiencePlan.h"

#include "data/design/battle/DrawConfig.h"

namespace battle {

namespace {

constexpr float kLinearTotal = 100;

float FrontLoad(size_t wave, size_t waveCount, float exponent) {
    const float progress = waveCount > 1 ? static_cast<float>(wave) / static_cast<float>(waveCount - 1) : 0;
    return std::pow(1 - progress, exponent);
}

} // namespace

ExperiencePlan ExperiencePlan::ApplyLinearXP(const std::vector<WaveData>& waves, int suggestions) {
    ExperiencePlan plan;
    if (suggestions > 0) plan.totalScoreToSuggest = kLinearTotal / static_cast<float>(suggestions);
    for (const WaveData& wave : waves) {
        const float units = static_cast<float>(std::max(wave.TotalEnemyCount(), 1));
        const float share = kLinearTotal / static_cast<float>(waves.size()) / units;
        plan.waves.push_back({share, share});
    }
    return plan;
}

ExperiencePlan ExperiencePlan::ApplyCurveXp(const std::vector<WaveData>& waves, int suggestions,
                                            const CardCurveConfig& curve) {
    float totalLoad = 0;
    for (size_t i = 0; i < waves.size(); ++i)
        totalLoad += FrontLoad(i, waves.size(), curve.FrontLoadMultiplier);

    ExperiencePlan plan;
    plan.totalScoreToSuggest = curve.CardNumberScore;
    for (size_t i = 0; i < waves.size(); ++i) {
        const float weight = curve.NormalEnemyWeight * static_cast<float>(CountUnits(waves[i].waveEnemyDatas)) +
                             curve.BossWeight * static_cast<float>(CountUnits(waves[i].waveBossDatas));
        const float load = FrontLoad(i, waves.size(), curve.FrontLoadMultiplier);
        const float budget = curve.CardNumberScore * static_cast<float>(suggestions) * load / totalLoad;
        if (weight > 0)
            plan.waves.push_back({curve.NormalEnemyWeight / weight * budget, curve.BossWeight / weight * budget});
        else
            plan.waves.emplace_back();
    }
    return plan;
}

} // namespace battle
