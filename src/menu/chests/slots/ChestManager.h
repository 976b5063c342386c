#pragma once

#include "menu/chests/slots/ChestSlotTypes.h"
#include "menu/chests/slots/DailyChestAllowance.h"
#include "menu/shop/chests/ChestAnalytics.h"

#include <map>
#include <set>

namespace menu {

class ChestPanelPopup;
class ChestView;

/// The four chest slots of the battle tab. It loads and saves their chests and runs the unlock timers
/// (ChestManager.cpp), opens chests (ChestManagerOpening.cpp), and speeds them up or removes them for an ad
/// (ChestManagerAds.cpp).
class ChestManager : public Component {
public:
    static constexpr size_t MAX_CHEST_COUNT = ChestListWrapper::kSlotCount;

    /// The chest has been opened, and has left its slot.
    Event<ChestPtr> ChestOpened;

    /// Empty outside the menu. It is there also while the battle tab sleeps.
    static Ref<ChestManager> Instance() { return instance; }

    /// Once for each visit to the menu.
    void Init();

    bool IsChestSlotsFull() const { return activeChests.size() == MAX_CHEST_COUNT; }
    const std::vector<ChestPtr>& ActiveChests() const { return activeChests; }
    const std::vector<Ref<ChestView>>& ChestViews() const { return chestViews; }
    Ref<ChestView> GetViewForChest(const ChestPtr& chest) const;
    /// Locks the tutorial chest and raises it for its drop; other chests are ignored.
    void PrepareTutorialChestForUnlock(const ChestPtr& chest);
    ChestGemCosts CalculateGemCostsForState(ChestViewState state, const ActiveChest& chest) const;

    // The actions of the chest panel.
    void StartUnlock(ChestPtr chest);
    Task<> OpenChestWithGem(ChestPtr chest);
    void SpeedUpChest(ChestPtr chest);
    void RequestDeleteChestWithAd(ChestPtr chest);
    /// Shows a rewarded ad and tells, once the player is back in the game, whether it paid out.
    Task<bool> ShowAdForChestAction(std::string placement);

    int CurrentDeleteCount() const { return deletes.Count(); }
    int CurrentSpeedUpCount() const { return speedUps.Count(); }
    void ResetDailyDeleteCount();
    void ResetDailySpeedUpCount();

    void OnBound() override { instance = this; }

private:
    void LoadChests();
    void StoreChests() const;
    void SaveChestState() const;
    bool Holds(const ChestPtr& chest) const;
    ChestPtr ChestOf(Ref<ChestView> view) const;
    ChestViewState StateOf(const ChestPtr& chest) const;
    void UpdateAllChestViewsAndStates();
    void UpdateChestTimerDisplay(ChestView& view, const ActiveChest& chest) const;
    void SetChestToUnlock(const ChestPtr& chest);
    Task<> RunGlobalTimer();
    Task<> RunChestTimer(ChestPtr chest);
    void StopChestTimer(const ChestPtr& chest);
    void OnChestUnlockFinished(ChestPtr chest);
    /// Changes the profile, and leaves the save to the caller.
    void RemoveChest(ChestPtr chest);

    /// Empty unless the panel is open.
    static Ref<ChestPanelPopup> OpenPanel();
    static void ClosePanelView();
    static void ShowSuccessToast(std::string_view key);
    void HandleChestClicked(Ref<ChestView> view);
    Task<> ShowChestPanel(ChestPtr chest);
    /// Opens the shop on its gem packs, unless the shop is closed to the player.
    static void LeadToGems();
    /// False when it did not open, and cost nothing.
    Task<bool> OpenRewardUi(ChestPtr chest, ChestOpenType openType, int gemPrice = 0);

    void UpdateDailyResetTimers();
    void UpdatePanelTimers() const;
    void HandleSpeedUpSuccess(ChestPtr chest);
    bool CanDeleteChest(const ChestPtr& chest) const;
    void DeleteChestWithAd(ChestPtr chest);
    void HandleDeleteSuccess(ChestPtr chest);

    static inline Ref<ChestManager> instance;

    std::vector<Ref<ChestView>> chestViews;
    FIELDS(chestViews)

    std::vector<ChestPtr> activeChests;
    /// The chest of each view. An emptied slot stays empty until the next `Init`.
    std::vector<ChestPtr> slotChests;
    ChestPtr currentUnlockingChest;
    /// Whose panel was opened last.
    ChestPtr shownChest;
    TaskHandle globalTimer;
    std::map<ChestPtr, TaskHandle> chestTimers;
    /// Whose finished unlock the menu has heard of. A corrected date takes that back.
    std::set<ChestPtr> finishedChests;
    std::set<ChestPtr> _openingChests;
    bool _isOpeningWithGem = false;
    DailyChestAllowance deletes{DailyChestAllowance::Kind::Delete};
    DailyChestAllowance speedUps{DailyChestAllowance::Kind::SpeedUp};
};

} // namespace menu
