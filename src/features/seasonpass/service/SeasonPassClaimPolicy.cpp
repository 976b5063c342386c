/*
 * Derives what can be claimed from the configuration and the player's saved state, changing
 * neither. Validate judges a single cell and explains a refusal, while the counting functions scan
 * the reached levels. Both use IsConfiguredSlot, so a reward counted as claimable also passes
 * Validate.
 */
#include "features/seasonpass/service/SeasonPassClaimPolicy.h"

#include "features/seasonpass/service/SeasonPassMessages.h"

#include <algorithm>

namespace features::SeasonPassClaimPolicy {

// The first failing check decides the message. A locked level is therefore reported as locked even
// if its track is not owned either.
std::optional<SeasonPassActionResult> Validate(const SeasonPassConfigSO& config, const SeasonPassProfileState& state,
                                               SeasonPassTrack track, int level) {
    using enum SeasonPassFailure;
    using namespace SeasonPassMessages;
    using Result = SeasonPassActionResult;
    // Levels start at 1. With level 4 reached, 1 to 4 pass, while 0 and 5 are refused before any
    // reward is looked up.
    if (level < 1 || level > config.GetReachedLevel(state.totalScore))
        return Result::Failed(LevelLocked, WithNumber("_SEASON_LEVEL_LOCKED", level));
    if (!state.IsTrackOwned(track))
        return Result::Failed(TrackNotOwned, AboutReward("_SEASON_NOT_OWNED", level, track));
    if (state.IsClaimed(track, level))
        return Result::Failed(AlreadyClaimed, AboutReward("_SEASON_ALREADY_CLAIMED", level, track));
    if (!IsConfiguredSlot(config, config.GetReward(level, track)))
        return Result::Failed(InvalidConfiguration, AboutReward("_SEASON_REWARD_NOT_CONFIGURED", level, track));
    return std::nullopt;
}

bool IsConfiguredSlot(const SeasonPassConfigSO& config, const SeasonPassRewardSlot* slot) {
    return slot && slot->amount > 0 && config.rewardCatalog.TryResolve(slot->rewardId);
}

// Cells without a configured reward are included, so a caller that grants or counts rewards must
// filter them with IsConfiguredSlot.
std::vector<SeasonPassCell> GetUnclaimedCells(const SeasonPassConfigSO& config, const SeasonPassProfileState& state) {
    std::vector<SeasonPassCell> cells;
    const int reachedLevel = config.GetReachedLevel(state.totalScore);
    for (int level = 1; level <= reachedLevel; ++level) {
        for (const SeasonPassTrack track : EnumValues<SeasonPassTrack>()) {
            if (state.IsTrackOwned(track) && !state.IsClaimed(track, level)) cells.push_back({level, track});
        }
    }
    return cells;
}

int CountClaimable(const SeasonPassConfigSO& config, const SeasonPassProfileState& state) {
    const auto isConfigured = [&](SeasonPassCell cell) {
        return IsConfiguredSlot(config, config.GetReward(cell.level, cell.track));
    };
    return static_cast<int>(std::ranges::count_if(GetUnclaimedCells(config, state), isConfigured));
}

// With 5 earned and 2 claimed, 3 remain. A negative claimed count is read as 0, and a claimed
// count above the earned one gives 0 rather than a negative result.
int CountUnclaimedExtraRewards(const SeasonPassConfigSO& config, const SeasonPassProfileState& state) {
    return std::max(config.GetEarnedExtraRewardCount(state.totalScore) - std::max(state.claimedExtraRewards, 0), 0);
}

} // namespace features::SeasonPassClaimPolicy
