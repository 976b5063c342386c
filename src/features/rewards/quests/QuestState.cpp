#include "features/rewards/quests/QuestState.h"

#include <algorithm>

namespace features {
namespace {

template <class Config>
bool AnyUnclaimed(const std::vector<Config>& quests) {
    return std::ranges::any_of(quests, [](const Config& quest) { return StateOf(quest) == QuestState::UnClaimed; });
}

} // namespace

int LevelOf(const DynamicQuestConfig& quest) {
    return quest.TryLoadOrAddState(1);
}

QuestState StateOf(const QuestConfig& quest) {
    if (quest.TryLoadOrAddState(0) != 0) return QuestState::Claimed;
    return quest.GetCurrentProgress() < quest.GetTarget() ? QuestState::NotReached : QuestState::UnClaimed;
}

QuestState StateOf(const DynamicQuestConfig& quest) {
    const int level = LevelOf(quest);
    if (level > quest.MaxLevel) return QuestState::Claimed;
    return quest.GetCurrentProgress() < quest.GetTarget(level) ? QuestState::NotReached : QuestState::UnClaimed;
}

bool HasQuestToClaim(DataCollectionPeriod period) {
    const QuestLists& lists = QuestLists::Shipped();
    if (period == DataCollectionPeriod::Daily) return AnyUnclaimed(lists.DailyQuests);
    if (period == DataCollectionPeriod::Weekly) return AnyUnclaimed(lists.WeeklyQuests);
    return AnyUnclaimed(lists.LifeTimeQuests);
}

} // namespace features
