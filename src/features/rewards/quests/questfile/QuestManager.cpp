#include "features/rewards/quests/questfile/QuestManager.h"

#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "foundation/math/Saturating.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace features {

namespace QuestRelated {

namespace {

int WholeNumber(const std::string& text) {
    const std::optional<int64_t> number = ParseInteger(text);
    if (!number || !std::in_range<int>(*number))
        throw std::runtime_error(fmt::format("The quest value '{}' is not a whole number.", text));
    return static_cast<int>(*number);
}

} // namespace

REGISTER_COMPONENT_AS(QuestManager, "QuestFileManager")

bool QuestItem::IncrementProgress() {
    if (Completed) return false;
    Count = std::min(SaturatingAdd(Count, 1), MaxCount);
    Completed = Count == MaxCount;
    return Completed;
}

void QuestManager::OnCreated() {
    if (const std::optional<std::string> text = Device().files->Read(FileName))
        LoadQuests(*text);
    else
        LoadDefaultQuests();
}

void QuestManager::LoadQuests(const std::string& text) {
    quest = FromJsonText<Quest>(text);
}

void QuestManager::LoadDefaultQuests() {
    for (const ExcelQuestList& list : questResources->excelQuestList) {
        QuestData group{.name = list.name};
        for (const ExcelQuestItem& item : list.questItems) {
            group.questItems.push_back({.Token = item.Token,
                                        .MaxCount = WholeNumber(item.MaxCount),
                                        .Reward = WholeNumber(item.Reward),
                                        .Description = item.Description});
        }
        quest.questDatas.push_back(std::move(group));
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
