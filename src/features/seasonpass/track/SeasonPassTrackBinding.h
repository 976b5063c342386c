#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"

namespace features {

/// What the player can ask of the page from the reward track.
struct SeasonPassTrackActions {
    std::function<void(SeasonPassTrack track, int level)> rewardClicked;
    std::function<void(RewardType type, Vec2 screenPosition, int amount)> rewardDetailsRequested;
    std::function<void()> unlockNowRequested;
    std::function<void()> extraRewardRequested;
};

/// What the rows and their slots are bound to. It lasts for one call.
struct SeasonPassTrackBinding {
    const SeasonPassConfigSO& config;
    const SeasonPassProfileState& state;
    int reachedLevel = 0;
    SeasonPassTrackActions actions;
};

} // namespace features
