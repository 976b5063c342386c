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
    void SetButtonsLayoutState(bool state) { tabButtonsParent->SetActive(state); }

    Ref<RewardTab> Tab(TabType type) const;
    Ref<RewardTab> GetActiveTab() const;
    Ref<Transform> GetDailyMedalPosition() const { return dailyMedalTransform; }
    Ref<Transform> GetWeeklyMedalPosition() const { return weeklyMedalTransform; }

    void OnFirstFrame() override;

private:
    std::vector<Ref<RewardTab>> tabs;
    Ref<SceneObject> tabButtonsParent;
    Ref<Transform> dailyMedalTransform, weeklyMedalTransform;
    FIELDS(tabs, tabButtonsParent, dailyMedalTransform, weeklyMedalTransform)

    bool isInitialized = false;
};

} // namespace features
