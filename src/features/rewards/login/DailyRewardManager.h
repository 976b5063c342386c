#pragma once

#include "data/records/QuestRecords.h"
#include "features/rewards/login/RewardState.h"
#include "foundation/scene/SceneSingleton.h"

namespace features {

class DailyRewardButton;

/// Rolls the login day and the week over by the trusted clock, and opens the calendar on the first login of a day.
/// It is dormant until the player has won two chapters.
class DailyRewardManager : public SceneSingleton<DailyRewardManager> {
public:
    static inline Event<> OnNewLogin;
    static inline Event<> OnNewWeek;
    static inline Event<> OnDataLoaded;

    /// The record of the profile in force, which gets an empty one if it has none.
    static DailyRewardStats& StatsData();
    /// A calendar day or a login chest waits to be claimed.
    static bool IsRewardAvailable();

    /// These clear the period's medals, chests, counters and claimed quests. The caller saves.
    static void ResetDayQuests();
    static void ResetWeekQuests();

    /// Once no synchronisation may correct the date any more.
    void CheckStats();
    void ShowPopup(QuestsPopupPreset preset) { Start(OpenPopup(preset)); }
    void RegisterDayRewardButton(Ref<DailyRewardButton> btn) { DayRewardButtons.push_back(btn); }
    /// Claims today's reward, if the calendar has been shown; answers whether that paid anything.
    bool ClaimRewards();

    void OnFirstFrame() override;
    void OnAppFocus(bool hasFocus) override;

private:
    Task<> FollowCalendar();
    void CheckDayState();
    void CheckWeekState();
    Task<> GreetNewDay();
    Task<> OpenPopup(QuestsPopupPreset preset);

    std::vector<Ref<DailyRewardButton>> DayRewardButtons;
    bool IsAutoClaimPopupOpen = false;
    TaskHandle checks;
};

} // namespace features
