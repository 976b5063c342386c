/*
 * Measures offline time from a start kept in the profile and compares it with the limit and the
 * cooldown. Reading the start can also write it: a missing one is replaced and saved before the
 * time is measured. Quick-earning uses have a period of their own, which is checked when
 * FetchQuickEarning is called.
 */
#include "features/rewards/offline/OfflineEarningManager.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"

namespace features {
namespace {

using app::TimeManager;

constexpr double kFreeStartingHours = 2;
constexpr double kQuickEarningPeriodHours = 24;
/// An earlier start of the window comes from a device without a date.
constexpr int kEarliestYear = 2020;

bool IsMissing(DateTime start) {
    // An early year counts as missing only if the clock itself has reached 2020. With the clock
    // still at 1970, the start just written would otherwise look missing at the next read and be
    // replaced again.
    return start == DateTime() || (start.Year() < kEarliestYear && TimeManager::UtcNow().Year() >= kEarliestYear);
}

} // namespace

REGISTER_COMPONENT(OfflineEarningManager)

const std::array<economy::OfflineEarningModel, 5>& OfflineEarningManager::OfflineEarningModels() {
    static const std::array models = {
        economy::OfflineEarningModel(economy::EOfflineEarningReward::Coin),
        economy::OfflineEarningModel(economy::EOfflineEarningReward::Xp),
        economy::OfflineEarningModel(economy::EOfflineEarningReward::DarkEssence),
        economy::OfflineEarningModel(economy::EOfflineEarningReward::Blue),
        economy::OfflineEarningModel(economy::EOfflineEarningReward::Green),
    };
    return models;
}

DateTime OfflineEarningManager::LastEarnedTimeSaved() {
    if (IsMissing(CurrentProfile().LastOfflineEarningTime)) {
        SetLastEarnedTimeSaved(TimeManager::UtcNow().AddHours(-kFreeStartingHours));
    }
    return CurrentProfile().LastOfflineEarningTime;
}

void OfflineEarningManager::SetLastEarnedTimeSaved(DateTime time) {
    CurrentProfile().LastOfflineEarningTime = time;
    Hub().SaveProfile();
}

TimeSpan OfflineEarningManager::TimePassed() {
    const DateTime start = LastEarnedTimeSaved();
    return TimeManager::UtcNow() - start;
}

TimeSpan OfflineEarningManager::TimePassedClamped() {
    // Only the upper end is limited; a start that lies in the future still gives a negative span.
    return std::min(TimePassed(), MaxOfflineDuration());
}

bool OfflineEarningManager::HaveAnyToEarn() {
    return TimePassed() > CoolDown();
}

void OfflineEarningManager::FetchQuickEarning() {
    if (!FindHub()) return;
    UserProfile& profile = CurrentProfile();
    const DateTime now = TimeManager::UtcNow();
    // The period runs from the last reset, not from midnight: after a reset at 10:00, a call at
    // 10:00 the next day changes nothing, and one at 15:00 resets and makes 15:00 the new start.
    if (now <= profile.LastQuickEarnResetTime.AddHours(kQuickEarningPeriodHours)) return;
    profile.QuickEarningClaimedCount = 0;
    profile.LastQuickEarnResetTime = now;
    profile.QuickEarningClaimedAd = false;
    Hub().SaveProfile();
}

} // namespace features
