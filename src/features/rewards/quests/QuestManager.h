#pragma once

#include "data/enums/QuestTypes.h"
#include "engine/scene/Prefab.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {
struct QuestConfig;
} // namespace data

namespace foundation {
class ObjectPool;
} // namespace foundation

namespace features {

class QuestView;
class RewardTabController;

ENUM(QuestType, DailyQuest = 0, WeeklyQuest = 1, LiftimeQuest = 2)

/// Builds the quest rows of the reward tabs and keeps them up to date, and flies claimed medals to their counter.
class QuestManager : public SceneSingleton<QuestManager> {
public:
    static inline Event<> OnQuestsLoaded;
    static inline Event<> OnQuestStateChanged;

    /// A quest or a medal chest waits to be claimed. It needs no rows.
    static bool IsRewardAvailable();
    static bool IsQuestRewardAvailable();
    /// The design's quests of that kind, in the order of showing.
    static std::vector<const QuestConfig*> GetQuestConfigs(QuestType type);

    std::vector<Ref<QuestView>> GetUnclaimedQuests() const;
    int GetDailyQuestRewardStepSize() const { return DailyQuestRewardStepSize; }
    int GetWeeklyQuestRewardStepSize() const { return WeeklyQuestRewardStepSize; }

    /// Builds the rows; only the first call does anything.
    void Init(Ref<RewardTabController> controller);
    void CheckQuestStates();
    void UpdateQuestViews();
    void ShowMedalVfx(DataCollectionPeriod period, Vec3 startPoint);

    void OnCreated() override;

private:
    struct Flight {
        Ref<SceneObject> effect;
        Ref<ObjectPool> pool;
    };

    template <class Row, class Config>
    void BuildRows(const Prefab& rowTemplate, const std::vector<Config>& quests, Ref<SceneObject> parent);
    void HandleQuestProgressChanged();
    void Refresh();
    Task<> RefreshAtEndOfFrame();
    void DisableVFX();

    Prefab DefaultQuestTemplate, LifetimeQuestTemplate;
    Ref<ObjectPool> DailyMedalVfxPool, WeeklyMedalVfxPool;
    int DailyQuestRewardStepSize = 0, WeeklyQuestRewardStepSize = 0;
    FIELDS(DefaultQuestTemplate, LifetimeQuestTemplate, DailyMedalVfxPool, WeeklyMedalVfxPool, DailyQuestRewardStepSize,
           WeeklyQuestRewardStepSize)

    Ref<RewardTabController> tabs;
    std::vector<Ref<QuestView>> QuestViews;
    std::vector<Flight> flights;
    int64_t refreshedFrame = -1;
    bool isRefreshDue = false;
};

} // namespace features
