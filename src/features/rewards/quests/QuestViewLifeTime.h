#pragma once

#include "features/rewards/quests/QuestView.h"

namespace features {

/// The row of a lifetime quest: each claim raises its level, and with it the target.
class QuestViewLifeTime : public QuestView {
public:
    void Init(const DynamicQuestConfig& quest);

private:
    QuestState ReadState() const override { return StateOf(DynamicConfig); }
    /// A finished quest keeps showing its last level.
    int ShownLevel() const;
    int ShownTarget() const override { return DynamicConfig.GetTarget(ShownLevel()); }
    std::string Description() const override { return DynamicConfig.GetDescription(ShownLevel()); }
    int RewardsReached() const override;
    void RecordClaim() override;
    void LogQuestCompleted() override {}
    void OnClaimed() override;

    DynamicQuestConfig DynamicConfig;
};

} // namespace features
