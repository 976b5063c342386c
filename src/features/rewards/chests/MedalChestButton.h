#pragma once

#include "data/enums/QuestTypes.h"
#include "features/rewards/chests/RewardChestButton.h"

namespace features {

/// A chest that opens once the medals of its period reach its goal.
class MedalChestButton : public RewardChestButton {
protected:
    explicit MedalChestButton(DataCollectionPeriod period) : period(period) {}

private:
    RewardState ReadState() const override;
    std::string AnalyticsType() const override { return EnumName(period); }
    void MarkClaimedForBatch() override;

    DataCollectionPeriod period;
};

class RewardChestButtonDaily : public MedalChestButton {
public:
    RewardChestButtonDaily() : MedalChestButton(DataCollectionPeriod::Daily) {}
};

class RewardChestButtonWeekly : public MedalChestButton {
public:
    RewardChestButtonWeekly() : MedalChestButton(DataCollectionPeriod::Weekly) {}
};

} // namespace features
