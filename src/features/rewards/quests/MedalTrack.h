#pragma once

#include "data/enums/QuestTypes.h"
#include "foundation/Prelude.h"

namespace features {

/// The medals of the daily or the weekly quests, and the chests that they open. A chest is known by its goal.
class MedalTrack {
public:
    explicit MedalTrack(DataCollectionPeriod period) : isDaily(period == DataCollectionPeriod::Daily) {}

    int& Medals() const;
    const std::vector<int>& Goals() const;
    bool IsClaimed(int goal) const;
    void MarkClaimed(int goal) const;
    bool HasChestToClaim() const;
    /// Starts the period anew: its medals, chests, counters and claimed quests. Call it before the end of the new
    /// period is set. The caller saves.
    void Reset() const;

private:
    std::vector<int>& ClaimedGoals() const;

    bool isDaily;
};

} // namespace features
