/*
 * Shows the login calendar, with a button for each day and a track of chests above them. Build
 * makes both from the shipped design, and UpdateUI then brings them in line with the stats kept by
 * DailyRewardManager. The countdown is refreshed apart from that, by the base class's timer as
 * well as by its UpdateUI.
 */
#include "features/rewards/tabs/LoginRewardTab.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/login/DailyRewardButton.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/login/LoginCalendar.h"
#include "features/rewards/tabs/RewardTrack.h"

namespace features {

REGISTER_COMPONENT(LoginRewardTab)

void LoginRewardTab::Build() {
    const RecurringRewards& design = RecurringRewards::Shipped();
    std::vector<int> offsets;
    // Chests count from 1, so none stands at day 0: if a chest took 7 days, three of them would
    // stand at 7, 14 and 21.
    for (int chest = 1; chest <= std::ssize(design.loginChests); ++chest)
        offsets.push_back(chest * LoginCalendar::kDaysPerChest);
    track->Build(this, offsets, design.loginChests);

    for (int day = 1; day <= std::ssize(design.days); ++day) {
        const bool isLast = day == std::ssize(design.days);
        // The last day goes to a place of its own, apart from the row of the others.
        days.push_back(dayTemplate.Instantiate<DailyRewardButton>(isLast ? lastDayPlace : dayPlace));
        // Days count from 1 but the design list from 0, so day 1 reads entry 0.
        days.back()->Init(day, design.days[day - 1]);
    }
}

bool LoginRewardTab::IsChestRewardAvailable() const {
    return DailyRewardManager::IsRewardAvailable();
}

void LoginRewardTab::UpdateUI() {
    RewardTab::UpdateUI();
    const DailyRewardStats& stats = DailyRewardManager::StatsData();
    TotalLoginsText->SetText(fmt::format("{}\n{}", Localize("Day"), stats.TotalLogins));
    // The track follows the current cycle, while the text above counts all logins.
    track->ShowProgress(stats.CurrentChestInCycle);
    for (const Ref<DailyRewardButton>& day : days)
        day->CheckState();
}

void LoginRewardTab::UpdateTimeText() {
    const TimeSpan left = DailyRewardManager::StatsData().NextDailyRewardTime - app::TimeManager::UtcNow();
    // Once the time has passed the last text stays, rather than a negative one.
    if (left.TotalMinutes() <= 0) return;
    const std::string text = app::WithHashParams(Localize("_SUB_NEXT_REWARD_IN"),
                                                 {std::to_string(left.Hours()), std::to_string(left.Minutes())});
    popupNextRewardText->SetText(text);
    InTabNextRewardText->SetText(text);
    InTabNextRewardText->SetActive(!popupNextRewardText->Owner()->IsActiveSelf());
}

} // namespace features
