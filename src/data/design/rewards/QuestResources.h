#pragma once

#include "foundation/Prelude.h"

namespace data {

struct ExcelQuestItem {
    /// The activity that the quest counts.
    std::string Token;
    /// Whole numbers, as a spreadsheet writes them.
    std::string MaxCount, Reward;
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
