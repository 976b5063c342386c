/*
 * Gives quests their description, progress and target. Progress is read from the counters of
 * `QuestDataCollector`, while the quest's own state is kept in the profile under its name. A
 * levelled quest computes its target from a formula and passes it to the same description code as
 * a fixed one.
 */
#include "data/quests/QuestConfig.h"

#include "data/CurrentSave.h"
#include "data/quests/QuestDataCollector.h"
#include "engine/core/Strings.h"
#include "foundation/math/Saturating.h"
#include "foundation/text/StringTables.h"

namespace data {

std::string QuestConfig::GetDescription(int) const {
    return DescribeWithTarget(GetTarget());
}

int QuestConfig::GetCurrentProgress() const {
    using data::QuestDataCollector;
    switch (RequestedDataType) {
    // Reads one key of the data type; the other case adds up all its keys.
    case data::RequestedDataType::CustomType:
        return QuestDataCollector::GetDataValue(Quest.BaseDataType, Quest.TargetKey, TargetSource, QuestPeriod);
    case data::RequestedDataType::BaseDataType:
        return QuestDataCollector::GetBaseTypeTotalValue(Quest.BaseDataType, TargetSource, QuestPeriod);
    }
    return 0;
}

int QuestConfig::TryLoadOrAddState(int defaultValue) const {
    // An existing state is left untouched, so a different default has no effect after the first
    // call.
    const auto [state, isNew] = CurrentProfile().QuestsStats.try_emplace(QuestName, defaultValue);
    if (isNew) Hub().SaveProfile();
    return state->second;
}

std::string QuestConfig::DescribeWithTarget(int target) const {
    const std::string text = Localize(description);
    return ShowTargetAmountInDescription ? ReplaceAll(text, "#1", std::to_string(target)) : text;
}

int QuestTargetFormula::CalculateTarget(int baseTarget, int currentLevel) const {
    // Widened so that the products below are computed in 64 bits and clamped only at the end.
    const int64_t level = currentLevel;
    switch (kind) {
    case QuestTargetFormulaKind::DefaultTarget:
        // The level itself is the target; the base target is ignored.
        return currentLevel;
    case QuestTargetFormulaKind::MultiplyByN:
        return ClampToInt(baseTarget * level);
    case QuestTargetFormulaKind::BuyItemTarget:
        // Level 1 gives the plain base. With base 3 and a step of 2, level 4 gives 3 + 2 * 3 = 9.
        return ClampToInt(baseTarget + BaseItemCount * (level - 1));
    case QuestTargetFormulaKind::OfflineCoinTarget:
        // The step already counts at level 1: base 100 and a step of 50 give 150.
        return ClampToInt(baseTarget + ConstantCoinValue * level);
    case QuestTargetFormulaKind::None:
        break;
    }
    return 0;
}

int DynamicQuestConfig::GetTarget(int currentLevel) const {
    return TargetFormula.CalculateTarget(Quest.Target, currentLevel);
}

std::string DynamicQuestConfig::GetDescription(int currentLevel) const {
    return DescribeWithTarget(GetTarget(currentLevel));
}

} // namespace data
