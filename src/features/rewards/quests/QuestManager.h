#pragma once

#include "data/enums/QuestTypes.h"
#include "engine/scene/Prefab.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace foundation {
class ObjectPool;
} // namespace foundation

namespace features {

class QuestView;
class RewardTabController;

/// Builds the quest rows of the reward tabs and keeps them up to date, and flies claimed medals to their counter.
class QuestManager : public SceneSingleton<QuestManager> {
public:
    static inline Event<> OnQuestsLoaded;
    static inline Event<> OnQuestStateChanged;

    /// A quest or a medal chest waits to be claimed. It needs no rows.
    static bool IsRewardAvailable();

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
    void DisableVFX();

    Prefab defaultQuestTemplate, lifetimeQuestTemplate;
    Ref<ObjectPool> dailyMedalVfxPool, weeklyMedalVfxPool;
    FIELDS(defaultQuestTemplate, lifetimeQuestTemplate, dailyMedalVfxPool, weeklyMedalVfxPool)

    Ref<RewardTabController> tabs;
    std::vector<Ref<QuestView>> questViews;
    std::vector<Flight> flights;
};

} // namespace features
