#include "features/rewards/quests/QuestViewLifeTime.h"

#include "data/CurrentSave.h"
#include "monetization/analytics/AnalyticManager.h"

namespace features {

REGISTER_COMPONENT(QuestViewLifeTime)

void QuestViewLifeTime::Init(const DynamicQuestConfig& quest) {
    dynamicConfig = quest;
    QuestView::Init(quest);
}

int QuestViewLifeTime::ShownLevel() const {
    return std::max(0, std::min(LevelOf(dynamicConfig), dynamicConfig.MaxLevel));
}

void QuestViewLifeTime::RecordClaim() {
    ++CurrentProfile().QuestsStats[dynamicConfig.QuestName];
}

void QuestViewLifeTime::OnClaimed() {
    monetization::AnalyticManager::LogEvent(monetization::EventTypes::QuestActivated,
                                            {{"quest_type", "Lifetime"}, {"quest_id", dynamicConfig.QuestName}});
}

} // namespace features
