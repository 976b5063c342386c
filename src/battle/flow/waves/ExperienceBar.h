#pragma once

#include "battle/flow/waves/ExperiencePlan.h"
#include "foundation/Observer.h"
#include "foundation/Prelude.h"

namespace battle {

/// Gathers the experience of kills, and earns a card suggestion each time it is full.
class ExperienceBar : public Component {
public:
    /// The targets set so far: one more than the suggestions that the bar has earned.
    Observer<int> indexOfSuggestCard;

    void CalculateXp(const std::vector<WaveData>& waves);
    const ExperiencePlan& Plan() const { return plan; }
    void OnGainXP(float xpToGain);

private:
    Task<> OnIncreaseScore();
    /// A chapter's kills fill the bar exactly so often, but for their sum's rounding, which must not cost the last
    /// card.
    bool IsFull() const { return earnedXp >= plan.totalScoreToSuggest * 0.9999f; }
    float Fill() const { return Clamp01(earnedXp / plan.totalScoreToSuggest); }

    /// 0 takes the number that the card draw plans.
    int totalSuggestCard = 0;
    FIELDS(totalSuggestCard)

    ExperiencePlan plan;
    float earnedXp = 0;
};

} // namespace battle
