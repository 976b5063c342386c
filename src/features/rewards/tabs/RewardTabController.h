#pragma once

#include "features/rewards/tabs/RewardTab.h"

namespace features {

/// Switches between the tabs of the daily popup, and refreshes them all whenever something is earned or claimed.
class RewardTabController : public Component {
public:
    static inline Event<> OnTabSwitched;

    /// Builds the tabs and their quest rows; only the first call does anything.
    void Init();
    void ShowTab(TabType type);
    /// False, with the shown tab unchanged, when no tab has anything to claim.
    bool TryShowFirstTabWithActiveBadge();
    void TabsUpdateUI();
    bool IsAnyChestRewardAvailable() const;
    void SetButtonsLayoutState(bool state) { TabButtonsParent->SetActive(state); }

    Ref<RewardTab> Tab(TabType type) const;
    Ref<RewardTab> GetActiveTab() const;
    Ref<Transform> GetDailyMedalPosition() const { return DailyMedalTransofm; }
    Ref<Transform> GetWeeklyMedalPosition() const { return WeeklyMedalTransofm; }

    void OnFirstFrame() override;

private:
    std::vector<Ref<RewardTab>> tabs;
    Ref<SceneObject> TabButtonsParent;
    Ref<Transform> DailyMedalTransofm, WeeklyMedalTransofm;
    FIELDS(tabs, TabButtonsParent, DailyMedalTransofm, WeeklyMedalTransofm)

    bool isInitialized = false;
};

} // namespace features
