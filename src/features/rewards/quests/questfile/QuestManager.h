#pragma once

#include "data/design/rewards/QuestResources.h"
#include "engine/assets/Asset.h"
#include "foundation/scene/SceneSingleton.h"

namespace features {

namespace QuestRelated {

struct QuestItem {
    std::string Token;
    int Count = 0;
    int MaxCount = 0;
    int Reward = 0;
    std::string Description;
    bool Completed = false;
    FIELDS(Token, Count, MaxCount, Reward, Description, Completed)

    /// True when this call completed the quest.
    bool IncrementProgress();
};

struct QuestData {
    std::string name;
    std::vector<QuestItem> questItems;
    FIELDS(name, questItems)
};

struct Quest {
    std::vector<QuestData> questDatas;
    FIELDS(questDatas)
};

/// A quest keeper with a file of its own, apart from the game's quests. It grants nothing and only logs a completion.
class QuestManager : public SceneSingleton<QuestManager> {
public:
    static constexpr const char* FileName = "quests.json";

    /// Advances the first quest with that token in every list.
    void CheckQuest(std::string_view questToken);
    const Quest& Quests() const { return quest; }

    /// Reads the file, or writes it from the seed when there is none. Throws for a file or a seed that is not valid.
    void OnCreated() override;

private:
    void LoadQuests(const std::string& text);
    void LoadDefaultQuests();
    void SaveQuests() const;

    Asset<QuestResources> questResources;
    FIELDS(questResources)

    Quest quest;
};

} // namespace QuestRelated

} // namespace features
