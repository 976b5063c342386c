#include "features/rewards/chests/MedalChestButton.h"

#include "features/rewards/quests/MedalTrack.h"

namespace features {

REGISTER_COMPONENT(RewardChestButtonDaily)
REGISTER_COMPONENT(RewardChestButtonWeekly)

RewardState MedalChestButton::ReadState() const {
    const MedalTrack track(period);
    if (track.Medals() < Goal()) return RewardState::Lock;
    return track.IsClaimed(Goal()) ? RewardState::Claimed : RewardState::UnClaimed;
}

void MedalChestButton::MarkClaimedForBatch() {
    MedalTrack(period).MarkClaimed(Goal());
}

} // namespace features
