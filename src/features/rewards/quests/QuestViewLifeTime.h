#pragma once

#include "features/rewards/quests/QuestView.h"

namespace features {

/// The row of a lifetime quest: each claim raises its level, and with it the target.
class QuestViewLifeTime : public QuestView {
public:
    void Init(const DynamicQuestConfig& quest);

private:
    QuestState ReadState() const override { return StateOf(dynamicConfig); }
    /// A finished quest keeps showing its last level.
    int ShownLevel() const;
    int ShownTarget() const override { return dynamicConfig.GetTarget(ShownLevel()); }
    std::string Description() const override { return dynamicConfig.GetDescription(ShownLevel()); }
    void RecordClaim() override;
    void OnTargetReached() override {}
    void OnClaimed() override;

    DynamicQuestConfig dynamicConfig;
};

} // namespace features
