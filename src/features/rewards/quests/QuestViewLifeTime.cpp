#include "features/rewards/quests/QuestViewLifeTime.h"

#include "analytics/AnalyticManager.h"
#include "data/CurrentSave.h"
#include "foundation/math/Saturating.h"

namespace features {

REGISTER_COMPONENT(QuestViewLifeTime)

void QuestViewLifeTime::Init(const DynamicQuestConfig& quest) {
    DynamicConfig = quest;
    QuestView::Init(quest);
}

int QuestViewLifeTime::ShownLevel() const {
    return std::max(0, std::min(LevelOf(DynamicConfig), DynamicConfig.MaxLevel));
}

int QuestViewLifeTime::RewardsReached() const {
    const int first = LevelOf(DynamicConfig);
    int level = first;
    while (level <= DynamicConfig.MaxLevel && DynamicConfig.GetCurrentProgress() >= DynamicConfig.GetTarget(level))
        ++level;
    return level - first;
}

void QuestViewLifeTime::RecordClaim() {
    CountUp(CurrentProfile().QuestsStats[DynamicConfig.QuestName]);
}

void QuestViewLifeTime::OnClaimed() {
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::QuestActivated,
                                         {{"quest_type", "Lifetime"}, {"quest_id", DynamicConfig.QuestName}});
}

} // namespace features
