#pragma once

#include "foundation/Prelude.h"

namespace data {

struct ExcelQuestItem {
    /// The activity that the quest counts.
    std::string Token;
    int MaxCount = 0;
    int Reward = 0;
    std::string Description;
    FIELDS(Token, MaxCount, Reward, Description)
};

/// One group of quests.
struct ExcelQuestList {
    std::string name;
    std::vector<ExcelQuestItem> questItems;
    FIELDS(name, questItems)
};

struct QuestResources {
    std::vector<ExcelQuestList> excelQuestList;
    FIELDS(excelQuestList)
};

} // namespace data
