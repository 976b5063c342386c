#pragma once

#include "data/quests/QuestConfig.h"

namespace features {

ENUM(QuestState, UnClaimed = 0, Claimed = 1, NotReached = 2)

/// The level being worked on, from 1; one past `MaxLevel` when all are claimed.
int LevelOf(const DynamicQuestConfig& quest);
QuestState StateOf(const QuestConfig& quest);
QuestState StateOf(const DynamicQuestConfig& quest);
/// Whether a quest of that period has reached its target and is not claimed yet.
bool HasQuestToClaim(DataCollectionPeriod period);

} // namespace features
