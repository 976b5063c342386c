#pragma once

#include <array>

#include "economy/rewards/OfflineEarningModel.h"
#include "foundation/scene/SceneSingleton.h"

namespace features {

/// Keeps the window over which offline earnings build up, and resets the quick-earning uses every 24 hours.
class OfflineEarningManager : public SceneSingleton<OfflineEarningManager> {
public:
    /// One model for each kind of reward, in the order of the enumeration.
    static const std::array<economy::OfflineEarningModel, 5>& OfflineEarningModels();
    static TimeSpan MaxOfflineDuration() { return TimeSpan::FromHours(8); }
    static TimeSpan CoolDown() { return TimeSpan::FromHours(1); }

    /// The start of the window. A player who has none yet starts with two hours earned.
    static DateTime LastEarnedTimeSaved();
    static void SetLastEarnedTimeSaved(DateTime time);
    static TimeSpan TimePassed();
    static TimeSpan TimePassedClamped();
    static bool HaveAnyToEarn();

    static void Initialize() { FetchQuickEarning(); }
    static void FetchQuickEarning();
};

} // namespace features
