/*
 * Moves a player's state from one season to another without losing unclaimed rewards. TurnTo
 * decides whether the season really changes and calls PlanNextSeason, which turns unclaimed
 * rewards into debts, archives the old state and starts or resumes the new one. SettleSeason later
 * folds archived seasons into the current state and empties the archive. Season keys are compared
 * as strings, so their text order must match their order in time.
 */
#include "features/seasonpass/service/SeasonPassRolloverPlanner.h"

#include "features/seasonpass/service/SeasonPassClaimPolicy.h"
#include "features/seasonpass/service/SeasonPassSnapshot.h"
#include "foundation/math/Saturating.h"

namespace features::SeasonPassRolloverPlanner {

using namespace SeasonPassClaimPolicy;

namespace {

void MarkAllClaimed(const SeasonPassConfigSO& config, SeasonPassProfileState& state) {
    for (const auto [level, track] : GetUnclaimedCells(config, state))
        state.MarkClaimed(track, level);
    // The maximum keeps a claimed count that is already higher from being lowered, which could
    // make extras claimable again.
    state.claimedExtraRewards = std::max(state.claimedExtraRewards, config.GetEarnedExtraRewardCount(state.totalScore));
}

} // namespace

void CollectExpiredRewards(const SeasonPassConfigSO& config, const SeasonPassProfileState& expiredState,
                           SeasonPassRecords& target) {
    for (const auto [level, track] : GetUnclaimedCells(config, expiredState)) {
        const SeasonPassRewardSlot* slot = config.GetReward(level, track);
        if (IsConfiguredSlot(config, slot)) AddOrAccumulate(target, {slot->rewardId, slot->amount});
    }
    // Widened to 64 bits so that the product below cannot overflow before it is clamped to int.
    // With no chests left the product is 0, which AddOrAccumulate ignores.
    const int64_t chests = CountUnclaimedExtraRewards(config, expiredState);
    AddOrAccumulate(target, {config.extraReward.rewardId, ClampToInt(chests * config.extraReward.Amount())});
}

SeasonPassProfileState PlanNextSeason(const SeasonPassConfigSO& config, SeasonPassProfileState expiredState,
                                      std::string seasonKey) {
    // These lists belong to the player rather than to one season. Taking them out first keeps
    // archived states from nesting older archives, and they are handed to the next state below.
    std::vector<SeasonPassProfileState> ended = std::exchange(expiredState.endedSeasons, {});
    SeasonPassRecords debts = std::exchange(expiredState.deferredSeasonEndRewards, {});
    std::vector<SeasonPassTrack> undatedPasses = std::exchange(expiredState.undatedPasses, {});
    // Must run before MarkAllClaimed, which leaves no unclaimed cells to collect. Marking them
    // afterwards prevents a second payout if this season is resumed.
    CollectExpiredRewards(config, expiredState, debts);
    MarkAllClaimed(config, expiredState);
    expiredState.pendingSeasonEndSummary.clear();
    ended.push_back(std::move(expiredState));

    SeasonPassProfileState next = SeasonPassProfileState::Create(seasonKey);
    // The wanted season may be in the archive already. It is then resumed with its score and
    // claims and removed from the archive, so it is not held twice.
    const auto interrupted = std::ranges::find(ended, next.seasonKey, &SeasonPassProfileState::seasonKey);
    if (interrupted != ended.end()) {
        next = std::move(*interrupted);
        ended.erase(interrupted);
    }
    next.deferredSeasonEndRewards = std::move(debts);
    next.endedSeasons = std::move(ended);
    next.undatedPasses = std::move(undatedPasses);
    return next;
}

// Returns true only when a season was ended and its rewards were collected; a first start or a
// mere change of key gives false.
bool TurnTo(const SeasonPassConfigSO& config, SeasonPassProfileState& state, const std::string& seasonKey,
            bool isDateTrusted) {
    if (state.seasonKey == seasonKey) return false;
    if (state.seasonKey.value_or("").empty()) {
        state = SeasonPassProfileState::Create(seasonKey);
        return false;
    }
    const bool wasInterrupted =
        std::ranges::count(state.endedSeasons, seasonKey, &SeasonPassProfileState::seasonKey) > 0;
    // An earlier key that is not in the archive does not end the season. With a trusted date the
    // state is relabelled and keeps its progress; otherwise it is left alone.
    if (seasonKey < state.seasonKey && !wasInterrupted) {
        if (isDateTrusted) state.seasonKey = seasonKey;
        return false;
    }
    state = PlanNextSeason(config, std::move(state), seasonKey);
    return true;
}

void SettleSeason(const SeasonPassConfigSO& config, SeasonPassProfileState& state) {
    // The archive is emptied as it is read, so a second call adds nothing.
    for (const SeasonPassProfileState& ended : std::exchange(state.endedSeasons, {})) {
        // Seasons before the current one are really over and are dropped. Only a key equal to or
        // later than the current one is folded in.
        if (ended.seasonKey < state.seasonKey) continue;
        // Only the score into the unfinished level is carried over, since PlanNextSeason has
        // already turned the rewards of the reached levels into debts.
        state.totalScore =
            SaturatingAdd(state.totalScore, SeasonPassProgress::Of(config, ended.totalScore).ScoreIntoLevel);
        state.epicPassOwned |= ended.epicPassOwned;
        state.legendaryPassOwned |= ended.legendaryPassOwned;
    }
    // Passes without a season are activated on the current one, and the list is cleared so that
    // each is used once.
    for (const SeasonPassTrack track : std::exchange(state.undatedPasses, {}))
        state.ActivateTrack(track);
}

} // namespace features::SeasonPassRolloverPlanner
