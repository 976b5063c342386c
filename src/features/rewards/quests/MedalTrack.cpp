/*
 * Gives the daily and the weekly medals one set of rules over two sets of saved fields. The object
 * holds nothing but the choice of period, so its const methods still change the shared quest
 * record, and two tracks of the same period see the same data.
 */
#include "features/rewards/quests/MedalTrack.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/rewards/ChestResources.h"
#include "data/quests/QuestConfig.h"
#include "data/quests/QuestDataCollector.h"
#include "features/rewards/quests/QuestManager.h"

namespace features {

int& MedalTrack::Medals() const {
    QuestResourcesDTO& resources = QuestDataCollector::QuestResources();
    return isDaily ? resources.DailyMedal : resources.WeeklyMedal;
}

std::vector<int>& MedalTrack::ClaimedGoals() const {
    QuestResourcesDTO& resources = QuestDataCollector::QuestResources();
    return isDaily ? resources.ClaimedDailyChests : resources.ClaimedWeeklyChests;
}

const std::vector<int>& MedalTrack::Goals() const {
    const DailyRewardChestData& goals = *AppData::Instance()->dailyRewardChestData;
    return isDaily ? goals.dailyChestGoalNumber : goals.weeklyChestGoalNumber;
}

bool MedalTrack::IsClaimed(int goal) const {
    return std::ranges::count(ClaimedGoals(), goal) > 0;
}

void MedalTrack::MarkClaimed(int goal) const {
    // Keeps each goal in the list once, even if a chest is marked again.
    if (!IsClaimed(goal)) ClaimedGoals().push_back(goal);
}

bool MedalTrack::HasChestToClaim() const {
    // Reaching the goal exactly is enough. With goals of 20 and 40, 45 medals and 20 claimed, the
    // chest at 40 is still open.
    return std::ranges::any_of(Goals(), [this](int goal) { return goal <= Medals() && !IsClaimed(goal); });
}

void MedalTrack::Reset() const {
    QuestResourcesDTO& resources = QuestDataCollector::QuestResources();
    Medals() = 0;
    (isDaily ? resources.LastCollectedDailyChest : resources.LastCollectedWeeklyChest) = 0;
    ClaimedGoals().clear();

    QuestDataCollector::StartPeriod(isDaily ? DataCollectionPeriod::Daily : DataCollectionPeriod::Weekly);
    const QuestType type = isDaily ? QuestType::DailyQuest : QuestType::WeeklyQuest;
    // Covers the quests of this period alone; lifetime quests keep their state.
    for (const QuestConfig* quest : QuestManager::GetQuestConfigs(type))
        CurrentProfile().QuestsStats[quest->QuestName] = 0;
}

} // namespace features
