/*
 * Builds the rows for daily, weekly and lifetime quests and keeps them in step with the player's
 * progress. Progress, a new login and a new week lead to a refresh, which lets the rows check
 * their state and then tells the listeners. Init has to run before medals can fly, because it
 * supplies the tab controller that gives their parent and target. The flying medals come from two
 * pools and are called back when the popup closes or the tab changes.
 */
#include "features/rewards/quests/QuestManager.h"

#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/quests/QuestDataCollector.h"
#include "engine/particles/ParticleSystem.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/login/DailyRewardPopup.h"
#include "features/rewards/quests/MedalTrack.h"
#include "features/rewards/quests/QuestViewLifeTime.h"
#include "features/rewards/tabs/RewardTabController.h"
#include "foundation/pooling/ObjectPool.h"

namespace features {

REGISTER_COMPONENT(QuestManager)

bool QuestManager::IsRewardAvailable() {
    using enum DataCollectionPeriod;
    return MedalTrack(Daily).HasChestToClaim() || MedalTrack(Weekly).HasChestToClaim() || IsQuestRewardAvailable();
}

bool QuestManager::IsQuestRewardAvailable() {
    using enum DataCollectionPeriod;
    return HasQuestToClaim(Daily) || HasQuestToClaim(Weekly) || HasQuestToClaim(Lifetime);
}

std::vector<const QuestConfig*> QuestManager::GetQuestConfigs(QuestType type) {
    std::vector<const QuestConfig*> configs;
    const auto take = [&configs](const auto& quests) {
        // By reference, because the pointers must lead into the shipped lists and not to a copy
        // that ends with the loop.
        for (const QuestConfig& quest : quests)
            configs.push_back(&quest);
    };
    const QuestLists& lists = QuestLists::Shipped();
    if (type == QuestType::DailyQuest) take(lists.DailyQuests);
    if (type == QuestType::WeeklyQuest) take(lists.WeeklyQuests);
    if (type == QuestType::LiftimeQuest) take(lists.LifeTimeQuests);
    return configs;
}

std::vector<Ref<QuestView>> QuestManager::GetUnclaimedQuests() const {
    // Filters a copy; QuestViews itself must keep its rows for later refreshes.
    std::vector<Ref<QuestView>> rows = QuestViews;
    std::erase_if(rows, [](const auto& row) { return row->GetCurrentState() != QuestState::UnClaimed; });
    return rows;
}

void QuestManager::OnCreated() {
    QuestDataCollector::OnQuestProgressChanged.Subscribe(this, &QuestManager::HandleQuestProgressChanged);
    DailyRewardManager::OnNewLogin.Subscribe(this, &QuestManager::HandleQuestProgressChanged);
    DailyRewardManager::OnNewWeek.Subscribe(this, &QuestManager::HandleQuestProgressChanged);
    DailyRewardPopup::OndailyRewardOpened.Subscribe(this, &QuestManager::CheckQuestStates);
    DailyRewardPopup::OndailyRewardClosed.Subscribe(this, &QuestManager::DisableVFX);
    RewardTabController::OnTabSwitched.Subscribe(this, &QuestManager::DisableVFX);
}

// Row is the view class to create, and Config the kind of quest its Init takes, so lifetime quests
// can use a row class of their own. The new rows are added to the one list that the refreshes go
// through.
template <class Row, class Config>
void QuestManager::BuildRows(const Prefab& rowTemplate, const std::vector<Config>& quests, Ref<SceneObject> parent) {
    for (const Config& quest : quests) {
        const Ref<Row> row = rowTemplate.Instantiate<Row>(parent);
        row->Init(quest);
        QuestViews.push_back(row);
    }
}

void QuestManager::Init(Ref<RewardTabController> controller) {
    // The first call finds no earlier controller and goes on to build. A later call just swaps the
    // controller, as building again would double the rows.
    if (std::exchange(tabs, controller)) return;
    // Each quest that the player has not met yet would save.
    Hub().ChangeTogether([this] {
        const QuestLists& lists = QuestLists::Shipped();
        BuildRows<QuestView>(DefaultQuestTemplate, lists.DailyQuests, tabs->Tab(TabType::Daily)->QuestsParent());
        BuildRows<QuestView>(DefaultQuestTemplate, lists.WeeklyQuests, tabs->Tab(TabType::Weekly)->QuestsParent());
        BuildRows<QuestViewLifeTime>(LifetimeQuestTemplate, lists.LifeTimeQuests,
                                     tabs->Tab(TabType::LifeTime)->QuestsParent());
    });
    Hub().SaveProfile();
    // Now that all rows are there, the claimed ones can go to the end.
    CheckQuestStates();
    OnQuestsLoaded();
    Start(DailyMedalVfxPool->Init());
    Start(WeeklyMedalVfxPool->Init());
}

void QuestManager::CheckQuestStates() {
    for (const Ref<QuestView>& row : QuestViews)
        row->CheckState();
}

void QuestManager::UpdateQuestViews() {
    for (const Ref<QuestView>& row : QuestViews)
        row->UpdateView();
}

/// One pack of goods counts for many quests, and each of them would refresh all rows.
void QuestManager::HandleQuestProgressChanged() {
    // The first report in a frame refreshes at once. The second in that frame arranges one more
    // refresh for the frame's end, and further ones find it already due: five reports make two
    // refreshes, and the last one still sees the final numbers.
    if (std::exchange(refreshedFrame, Time::Frame()) != Time::Frame()) return Refresh();
    if (!std::exchange(isRefreshDue, true)) Start(RefreshAtEndOfFrame());
}

void QuestManager::Refresh() {
    // The rows come first, so that listeners find their new states.
    CheckQuestStates();
    OnQuestStateChanged();
}

Task<> QuestManager::RefreshAtEndOfFrame() {
    co_await EndOfFrame();
    // Cleared before the refresh, so that a report made during it can arrange another; cleared
    // afterwards, that request would be lost.
    isRefreshDue = false;
    Refresh();
}

void QuestManager::ShowMedalVfx(DataCollectionPeriod period, Vec3 startPoint) {
    // A period other than Daily takes the weekly pool and target.
    const bool isDaily = period == DataCollectionPeriod::Daily;
    const Ref<ObjectPool> pool = isDaily ? DailyMedalVfxPool : WeeklyMedalVfxPool;
    const Ref<ParticleSystem> medals = pool->GetObject<ParticleSystem>();
    if (!medals) return;
    const Ref<SceneObject> effect = medals->Owner();
    effect->SetParent(tabs->GetActiveTab()->Owner(), false);
    // Set again after the change of parent, since a pooled effect may carry values from its last
    // flight.
    effect->GetTransform()->SetLocalScale(Vec3(1));
    effect->GetTransform()->SetPosition(startPoint);
    medals->attractor = isDaily ? tabs->GetDailyMedalPosition() : tabs->GetWeeklyMedalPosition();
    // The effect is used again and again; without this, the handlers of earlier flights would run
    // as well and return it several times.
    medals->OnFinished.Clear();
    medals->OnFinished.Subscribe(this, [pool, effect] { pool->BackToPool(effect); });
    medals->Play();
    // Remembered together with its pool, so that DisableVFX can return it to the right one before
    // it has finished.
    flights.push_back({effect, pool});
}

void QuestManager::DisableVFX() {
    // Takes the whole list out first, so a second call finds no flights left to return.
    for (const Flight& flight : std::exchange(flights, {}))
        flight.pool->BackToPool(flight.effect);
}

} // namespace features
