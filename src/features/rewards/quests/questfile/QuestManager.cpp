#include "features/rewards/quests/questfile/QuestManager.h"

#include "engine/Application.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace features {

namespace QuestRelated {

bool QuestItem::IncrementProgress() {
    if (Completed) return false;
    Count = std::min(Count + 1, MaxCount);
    Completed = Count == MaxCount;
    return Completed;
}

QuestManager::QuestManager(const QuestResources& seed) {
    if (const std::optional<std::string> text = Device().files->Read(FileName))
        quest = FromJsonText<Quest>(*text);
    else
        LoadDefaultQuests(seed);
}

void QuestManager::LoadDefaultQuests(const QuestResources& seed) {
    for (const ExcelQuestList& list : seed.excelQuestList) {
        QuestData& group = quest.questDatas.emplace_back(QuestData{.name = list.name});
        for (const ExcelQuestItem& item : list.questItems) {
            group.questItems.push_back({.Token = item.Token,
                                        .MaxCount = item.MaxCount,
                                        .Reward = item.Reward,
                                        .Description = item.Description});
        }
    }
    SaveQuests();
}

void QuestManager::CheckQuest(std::string_view questToken) {
    for (QuestData& group : quest.questDatas) {
        const auto item = std::ranges::find(group.questItems, questToken, &QuestItem::Token);
        if (item != group.questItems.end() && item->IncrementProgress())
            Log::Info(fmt::format("Rewarded {} coins for completing {}!", item->Reward, item->Token));
    }
    SaveQuests();
}

void QuestManager::SaveQuests() const {
    Device().files->Replace(FileName, ToJson(quest).Dump());
}

} // namespace QuestRelated

} // namespace features
