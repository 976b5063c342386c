#include "menu/chests/slots/ChestManager.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "menu/MainSceneHandler.h"
#include "menu/chests/slots/ChestNotifications.h"
#include "menu/chests/slots/ChestPanelPopup.h"
#include "menu/chests/slots/ChestRules.h"
#include "menu/chests/slots/ChestView.h"
#include "menu/shop/chests/ChestAnalytics.h"

namespace menu {

using app::TimeManager;

namespace {

constexpr double kTickSeconds = 1;

} // namespace

REGISTER_COMPONENT(ChestManager)

void ChestManager::Init() {
    LoadChests();
    deletes.Load();
    speedUps.Load();

    slotChests = activeChests;
    slotChests.resize(chestViews.size());
    for (const Ref<ChestView>& view : chestViews) {
        view->OnChestClicked.Unsubscribe(this);
        view->OnChestClicked.Subscribe(this, &ChestManager::HandleChestClicked);
    }
    globalTimer.Cancel();
    globalTimer = Start(RunGlobalTimer());
}

void ChestManager::LoadChests() {
    const std::shared_ptr<ChestListWrapper> saved = CurrentProfile().chestData;
    activeChests = saved ? saved->Chests : std::vector<ChestPtr>();
    if (activeChests.size() > MAX_CHEST_COUNT) activeChests.resize(MAX_CHEST_COUNT);
    for (const ChestPtr& chest : activeChests) {
        if (!ChestRules::GetChestDataByType(chest->ChestType))
            Log::Warning(fmt::format("No chest data for the saved chest of type {}", chest->ChestType));
    }
}

void ChestManager::StoreChests() const {
    CurrentProfile().chestData = std::make_shared<ChestListWrapper>(ChestListWrapper{activeChests});
}

void ChestManager::SaveChestState() const {
    StoreChests();
    Hub().SaveProfile();
}

bool ChestManager::Holds(const ChestPtr& chest) const {
    return std::ranges::find(activeChests, chest) != activeChests.end();
}

Ref<ChestView> ChestManager::GetViewForChest(const ChestPtr& chest) const {
    const auto slot = std::ranges::find(slotChests, chest);
    return chest && slot != slotChests.end() ? chestViews[slot - slotChests.begin()] : nullptr;
}

ChestPtr ChestManager::ChestOf(Ref<ChestView> view) const {
    const size_t slot = std::ranges::find(chestViews, view) - chestViews.begin();
    return slot < slotChests.size() ? slotChests[slot] : nullptr;
}

ChestViewState ChestManager::StateOf(const ChestPtr& chest) const {
    const Ref<ChestView> view = GetViewForChest(chest);
    return view ? view->CurrentState() : ChestViewState::None;
}

ChestGemCosts ChestManager::CalculateGemCostsForState(ChestViewState state, const ActiveChest& chest) const {
    if (chest.ChestType == ChestType::Tutorial) return {};
    const DateTime now = TimeManager::UtcNow();
    switch (state) {
    case ChestViewState::Locked:
        return {.single = ChestRules::FullGemCost(chest.ChestType)};
    case ChestViewState::Unlocking:
        return {.single = ChestRules::CalculateGemCostForChest(chest, now)};
    case ChestViewState::Queued: {
        const int running =
            currentUnlockingChest ? ChestRules::CalculateGemCostForChest(*currentUnlockingChest, now) : 0;
        return {.both = running + ChestRules::FullGemCost(chest.ChestType)};
    }
    default:
        return {};
    }
}

void ChestManager::UpdateAllChestViewsAndStates() {
    const DateTime now = TimeManager::UtcNow();
    currentUnlockingChest = ChestRules::FindUnlockingChest(activeChests, now);
    for (size_t slot = 0; slot < slotChests.size(); ++slot) {
        const ChestPtr& chest = slotChests[slot];
        ChestView& view = *chestViews[slot];
        const ChestViewState state = ChestRules::CalculateChestState(chest, currentUnlockingChest, now);
        view.SetState(state);
        if (chest) view.UpdateView({state, chest->ChestType});
        if (state == ChestViewState::Unlocking) UpdateChestTimerDisplay(view, *chest);
    }
}

void ChestManager::UpdateChestTimerDisplay(ChestView& view, const ActiveChest& chest) const {
    const DateTime now = TimeManager::UtcNow();
    const TimeSpan remaining = ChestRules::RemainingTime(chest, now);
    view.UpdateTimerDisplay(remaining);
    view.UpdateGemCost(ChestRules::CalculateGemCostForChest(chest, now));
    if (const Ref<ChestPanelPopup> panel = OpenPanel()) panel->UpdateTimer(remaining);
}

void ChestManager::PrepareTutorialChestForUnlock(const ChestPtr& chest) {
    if (!chest || chest->ChestType != ChestType::Tutorial) return;
    chest->isFree = false;
    chest->isSelected = false;
    UpdateAllChestViewsAndStates();
    chestViews.front()->PrepareTutorialHighlight();
    SaveChestState();
}

void ChestManager::StartUnlock(ChestPtr chest) {
    if (!Holds(chest)) return;
    if (chest->ChestType == ChestType::Tutorial) {
        chest->isFree = true;
    } else {
        SetChestToUnlock(chest);
    }
    UpdateAllChestViewsAndStates();
    SaveChestState();
    ClosePanelView();
    MainSceneHandler::LetBattleWait();
}

void ChestManager::SetChestToUnlock(const ChestPtr& chest) {
    for (const ChestPtr& other : activeChests)
        other->isSelected = false;
    CancelChestNotification(*chest);
    chest->isSelected = true;
    chest->SetChestSaveTime(TimeManager::UtcNow() + ChestRules::UnlockDuration(chest->ChestType));
    ScheduleChestNotification(*chest);
    LogChestUnlockStart(*chest);
    StopChestTimer(chest);
    chestTimers[chest] = Start(RunChestTimer(chest));
}

Task<> ChestManager::RunGlobalTimer() {
    while (true) {
        for (const ChestPtr& chest : activeChests) {
            if (!ChestRules::HasFinishedUnlocking(*chest, TimeManager::UtcNow()))
                finishedChests.erase(chest);
            else if (chest->isSelected && !finishedChests.contains(chest))
                OnChestUnlockFinished(chest);
        }
        UpdateAllChestViewsAndStates();
        UpdateDailyResetTimers();
        UpdatePanelTimers();
        co_await Seconds(kTickSeconds);
    }
}

/// The global timer sees only the selected chest; this one also finishes an unlock that another has superseded.
Task<> ChestManager::RunChestTimer(ChestPtr chest) {
    do {
        co_await Seconds(kTickSeconds);
    } while (!ChestRules::HasFinishedUnlocking(*chest, TimeManager::UtcNow()));
    chestTimers.erase(chest);
    OnChestUnlockFinished(chest);
}

void ChestManager::StopChestTimer(const ChestPtr& chest) {
    if (const auto timer = chestTimers.extract(chest)) timer.mapped().Cancel();
}

void ChestManager::OnChestUnlockFinished(ChestPtr chest) {
    // Whichever timer comes first disarms the other. The chest itself stays as it is: the date may be wrong.
    finishedChests.insert(chest);
    StopChestTimer(chest);
    if (TimeManager::IsTrusted()) CancelChestNotification(*chest);
    UpdateAllChestViewsAndStates();
    ClosePanelView();
    SaveChestState();
}

void ChestManager::RemoveChest(ChestPtr chest) {
    CancelChestNotification(*chest);
    StopChestTimer(chest);
    std::ranges::replace(slotChests, chest, ChestPtr());
    std::erase(activeChests, chest);
    finishedChests.erase(chest);
    StoreChests();
    UpdateAllChestViewsAndStates();
}

} // namespace menu
