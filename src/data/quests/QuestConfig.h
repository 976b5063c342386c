#pragma once

#include "data/enums/QuestTypes.h"
#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace data {

/// The counter that a quest reads, and its base target.
struct Quest {
    QuestDataType BaseDataType = QuestDataType::UserData;
    /// Read only by a quest that asks for one key.
    std::string TargetKey;
    int Target = 0;

    FIELDS(BaseDataType, TargetKey, Target)
};

/// A quest with one fixed target, as in the daily and weekly lists.
struct QuestConfig {
    /// The key of the quest's state in the profile, and its id in the analytics.
    std::string QuestName;
    DataCollectionPeriod QuestPeriod = DataCollectionPeriod::Daily;
    CollectionSource TargetSource = CollectionSource::All;
    data::RequestedDataType RequestedDataType = data::RequestedDataType::BaseDataType;
    data::NavigateTarget NavigateTarget = data::NavigateTarget::None;
    /// A text key; "#1" in the text stands for the target.
    std::string description;
    bool ShowTargetAmountInDescription = false;
    data::Quest Quest;
    Reward QuestReward;

    virtual ~QuestConfig() = default;

    /// Only a levelled quest looks at the level.
    virtual std::string GetDescription(int currentLevel) const;
    int GetTarget() const { return Quest.Target; }
    int GetCurrentProgress() const;
    /// The quest's stored state; the first call stores and saves the default.
    int TryLoadOrAddState(int defaultValue) const;

    FIELDS(QuestName, QuestPeriod, TargetSource, RequestedDataType, NavigateTarget, description,
           ShowTargetAmountInDescription, Quest, QuestReward)

protected:
    std::string DescribeWithTarget(int target) const;
};

ENUM(QuestTargetFormulaKind, None, DefaultTarget, MultiplyByN, BuyItemTarget, OfflineCoinTarget)

/// How the target of a levelled quest grows.
struct QuestTargetFormula {
    QuestTargetFormulaKind kind = QuestTargetFormulaKind::None;
    /// The step of `BuyItemTarget`, added from level 2 on.
    int BaseItemCount = 0;
    /// The step of `OfflineCoinTarget`, added from level 1 on.
    int ConstantCoinValue = 0;

    int CalculateTarget(int baseTarget, int currentLevel) const;

    FIELDS(kind, BaseItemCount, ConstantCoinValue)
};

/// A lifetime quest, whose target grows with its level.
struct DynamicQuestConfig : QuestConfig {
    QuestTargetFormula TargetFormula;
    int MaxLevel = 0;

    using QuestConfig::GetTarget;
    int GetTarget(int currentLevel) const;
    std::string GetDescription(int currentLevel) const override;

    FIELDS(QuestName, QuestPeriod, TargetSource, RequestedDataType, NavigateTarget, description,
           ShowTargetAmountInDescription, Quest, QuestReward, TargetFormula, MaxLevel)
};

/// Every quest of the game, in the order of showing.
struct QuestLists {
    std::vector<QuestConfig> DailyQuests;
    std::vector<QuestConfig> WeeklyQuests;
    std::vector<DynamicQuestConfig> LifeTimeQuests;

    /// The lists of content/design/Quests.json.
    static const QuestLists& Shipped() { return *Asset<QuestLists>("design/Quests"); }

    FIELDS(DailyQuests, WeeklyQuests, LifeTimeQuests)
};

} // namespace data
