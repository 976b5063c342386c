#include "features/seasonpass/service/SeasonPassClaimPolicy.h"

namespace features::SeasonPassClaimPolicy {

std::optional<SeasonPassActionResult> Validate(const SeasonPassConfigSO& config, const SeasonPassProfileState& state,
                                               SeasonPassTrack track, int level) {
    using enum SeasonPassFailure;
    using Result = SeasonPassActionResult;
    if (level < 1 || level > config.GetReachedLevel(state.totalScore))
        return Result::Failed(LevelLocked, fmt::format("Season Pass level {} is not unlocked.", level));
    if (!state.IsTrackOwned(track)) return Result::Failed(TrackNotOwned, fmt::format("{} pass is not owned.", track));
    if (state.IsClaimed(track, level))
        return Result::Failed(AlreadyClaimed, fmt::format("Level {} {} reward is already claimed.", level, track));
    if (!IsConfiguredSlot(config, config.GetReward(level, track)))
        return Result::Failed(InvalidConfiguration, fmt::format("Level {} {} reward is not configured.", level, track));
    return std::nullopt;
}

bool IsConfiguredSlot(const SeasonPassConfigSO& config, const SeasonPassRewardSlot* slot) {
    return slot && slot->amount > 0 && config.rewardCatalog.TryResolve(slot->rewardId);
}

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

int CountUnclaimedExtraRewards(const SeasonPassConfigSO& config, const SeasonPassProfileState& state) {
    return std::max(config.GetEarnedExtraRewardCount(state.totalScore) - std::max(state.claimedExtraRewards, 0), 0);
}

} // namespace features::SeasonPassClaimPolicy
