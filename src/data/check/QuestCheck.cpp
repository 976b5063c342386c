#include "data/check/DesignCheck.h"

#include "data/enums/CardTypes.h"
#include "data/enums/CurrencyType.h"
#include "data/enums/EnemyTypes.h"
#include "data/quests/QuestConfig.h"
#include "data/quests/QuestDataKeyConstants.h"

#include <algorithm>
#include <set>

namespace data {

namespace {

template <class E>
bool Names(const std::string& key) {
    return ParseEnum<E>(key).has_value();
}

/// Whether something could ever be counted under the quest's key.
bool IsCountable(const Quest& quest) {
    const std::string& key = quest.TargetKey;
    switch (quest.BaseDataType) {
    case QuestDataType::UserData:
        return std::ranges::count(QuestDataKeyConstants::kUserData, key) > 0;
    case QuestDataType::Currency:
    case QuestDataType::SpentCurrency:
        return Names<CurrencyType>(key);
    case QuestDataType::PlacedTurrets:
        return Names<TurretType>(key);
    case QuestDataType::AbilityUse:
        return Names<AbilityType>(key);
    case QuestDataType::KilledEnemies:
        return Names<EnemyType>(key) || Names<BossType>(key);
    case QuestDataType::KilledBosses:
        return Names<BossType>(key);
    default:
        return true;
    }
}

void CheckQuest(const QuestConfig& quest, DesignProblems& problems) {
    const std::string& key = quest.Quest.TargetKey;
    if (quest.RequestedDataType == RequestedDataType::BaseDataType) {
        if (!key.empty())
            problems.push_back({"Quests", fmt::format("{} reads its TargetKey only as a CustomType", quest.QuestName)});
    } else if (!IsCountable(quest.Quest)) {
        problems.push_back(
            {"Quests", fmt::format("{}: no {} is counted as '{}'", quest.QuestName, quest.Quest.BaseDataType, key)});
    }
}

} // namespace

void CheckQuests(const QuestLists& quests, DesignProblems& problems) {
    std::set<std::string> names;
    const auto check = [&](const QuestConfig& quest) {
        CheckQuest(quest, problems);
        // Quests of one name share their state, so only one of them pays.
        if (!names.insert(quest.QuestName).second)
            problems.push_back({"Quests", fmt::format("two quests are called {}", quest.QuestName)});
    };
    std::ranges::for_each(quests.DailyQuests, check);
    std::ranges::for_each(quests.WeeklyQuests, check);
    std::ranges::for_each(quests.LifeTimeQuests, check);
}

} // namespace data
