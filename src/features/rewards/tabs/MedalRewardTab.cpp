/*
 * Shows a page of quests that earn medals, with a medal counter, a chest track and the time to the
 * next refresh. The same code serves days and weeks, and period picks the data at each step. Build
 * sets the counter at once, and later changes reach it through UpdateUI, which counts up to the
 * new number.
 */
#include "features/rewards/tabs/MedalRewardTab.h"

#include "app/AppUI.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "data/design/rewards/RecurringRewards.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/quests/MedalTrack.h"
#include "features/rewards/quests/QuestState.h"
#include "features/rewards/tabs/RewardTrack.h"
#include "foundation/tween/TweenUtils.h"

namespace features {
namespace {

constexpr float kCountUpDelay = 0.2f;
constexpr float kCountUpSeconds = 0.9f;

} // namespace

REGISTER_COMPONENT(MedalRewardTab)
REGISTER_COMPONENT(DailyRewardTab)
REGISTER_COMPONENT(WeeklyRewardTab)

void MedalRewardTab::Build() {
    const RecurringRewards& design = RecurringRewards::Shipped();
    track->Build(this, MedalTrack(period).Goals(), IsDaily() ? design.dailyChests : design.weeklyChests);
    medalButton->onClick.Subscribe(this, [this] { ShowMedalTooltip(); });
    // Sets the label without a tween, so the first UpdateUI doesn't count up from 0 to medals
    // earned earlier.
    ShowMedalCount(MedalTrack(period).Medals());
}

bool MedalRewardTab::IsChestRewardAvailable() const {
    return MedalTrack(period).HasChestToClaim();
}

bool MedalRewardTab::IsAnyQuestRewardAvailable() const {
    return HasQuestToClaim(period);
}

void MedalRewardTab::UpdateUI() {
    RewardTab::UpdateUI();
    const int medals = MedalTrack(period).Medals();
    track->ShowProgress(medals);
    // Stops before the comparison, so that a running count can't go on to an outdated goal.
    countUp.Stop();
    if (medals == shownMedals) return;
    // Starts from the number on show. A count from 10 to 30 that is cut off at 18 by a new total
    // of 50 goes on from 18 to 50.
    countUp = TweenUtils::ToInt(
        this, [this] { return shownMedals; }, [this](int count) { ShowMedalCount(count); }, medals, kCountUpSeconds,
        {.ease = Ease::Linear, .delay = kCountUpDelay});
}

void MedalRewardTab::ShowMedalCount(int count) {
    // Has to change together with the label, since the next count starts from it.
    shownMedals = count;
    CurrentMedals->SetText(std::to_string(count));
}

void MedalRewardTab::UpdateTimeText() {
    const DailyRewardStats& stats = DailyRewardManager::StatsData();
    const TimeSpan left = (IsDaily() ? stats.NextDailyRewardTime : stats.NextWeekTime) - app::TimeManager::UtcNow();
    // Keeps the last text once the time has passed.
    if (left.TotalMinutes() <= 0) return;
    // With 2 days left the first text is used, and with 5 hours left the second. Both get days,
    // hours and minutes in the same order.
    RefreshTimeText->SetText(app::WithHashParams(
        Localize(left.Days() > 0 ? "_TITLE_REFRESH_IN" : "_TITLE_REFRESH_TODAY"),
        {std::to_string(left.Days()), std::to_string(left.Hours()), std::to_string(left.Minutes())}));
}

void MedalRewardTab::ShowMedalTooltip() const {
    app::AppUI::Instance()->ShowRewardPopup(IsDaily() ? RewardType::DailyMedal : RewardType::WeeklyMedal,
                                            Vec2(medalButton->GetTransform()->Position()), 1);
}

} // namespace features
