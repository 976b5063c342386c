#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"
#include "features/seasonpass/service/SeasonPassActionResult.h"

namespace features {

/// One cell of the level table.
struct SeasonPassCell {
    int level = 0;
    SeasonPassTrack track = SeasonPassTrack::Free;
};

/// Decides what the player may claim.
namespace SeasonPassClaimPolicy {
/// The refusal, or nothing when that reward may be claimed.
std::optional<SeasonPassActionResult> Validate(const SeasonPassConfigSO& config, const SeasonPassProfileState& state,
                                               SeasonPassTrack track, int level);
bool IsConfiguredSlot(const SeasonPassConfigSO& config, const SeasonPassRewardSlot* slot);
/// The reached cells of the owned tracks that are not claimed, by level and then by track.
std::vector<SeasonPassCell> GetUnclaimedCells(const SeasonPassConfigSO& config, const SeasonPassProfileState& state);
/// How many of those hold a reward that can be granted.
int CountClaimable(const SeasonPassConfigSO& config, const SeasonPassProfileState& state);
int CountUnclaimedExtraRewards(const SeasonPassConfigSO& config, const SeasonPassProfileState& state);
} // namespace SeasonPassClaimPolicy

} // namespace features
