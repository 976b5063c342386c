#pragma once

#include "features/rewards/chests/RewardChestButton.h"

namespace features {

/// A chest of the login cycle. Only the next one shows as ready, but a claim takes every one that is reached.
class RewardChestButtonLogin : public RewardChestButton {
public:
    bool CanClaimInBatch() const override;

private:
    RewardState ReadState() const override;
    int ShownGoal() const override;
    std::string AnalyticsType() const override { return "DailyLoginReward"; }
    void MarkClaimedForBatch() override;
    bool ReportsCompletion() const override { return false; }
};

} // namespace features
