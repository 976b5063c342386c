#pragma once

#include "data/design/chapters/WaveConfig.h"
#include "foundation/Prelude.h"

namespace data {
struct CardCurveConfig;
}

namespace battle {

/// The units of a wave's enemy or boss entries.
template <class Entry>
int CountUnits(const std::vector<Entry>& entries) {
    int units = 0;
    for (const Entry& entry : entries)
        units += entry.count;
    return units;
}

struct WaveExperience {
    float xpPerNormalEnemyInWave = 0;
    float xpPerBossInWave = 0;
};

/// Spreads a chapter's experience over its waves and units, so that killing them all brings the planned suggestions.
struct ExperiencePlan {
    std::vector<WaveExperience> waves;
    /// What fills the bar once.
    float totalScoreToSuggest = std::numeric_limits<float>::infinity();

    /// Every wave is worth the same.
    static ExperiencePlan ApplyLinearXP(const std::vector<WaveData>& waves, int suggestions);
    /// Early waves are worth more, and bosses more than enemies.
    static ExperiencePlan ApplyCurveXp(const std::vector<WaveData>& waves, int suggestions,
                                       const CardCurveConfig& curve);

    const WaveExperience& ForWave(int index) const { return waves.at(index); }
};

} // namespace battle
