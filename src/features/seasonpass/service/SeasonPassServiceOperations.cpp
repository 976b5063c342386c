/*
 * Carries out claims, score gains, gem purchases and pass activations as steps that `Run` calls
 * under the lock, with the rewards that the rollover granted. Added score and paid passes enter
 * the state before the wait for the lock, so their steps only save and report. A claim is marked,
 * entered as a debt and paid through `PayDebt`; if paying fails, the debt remains for a later
 * operation.
 */
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "features/seasonpass/service/SeasonPassClaimPolicy.h"
#include "features/seasonpass/service/SeasonPassMessages.h"
#include "features/seasonpass/service/SeasonPassRewardGranter.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "features/seasonpass/service/SeasonPassStateStore.h"
#include "foundation/math/Saturating.h"

namespace features {

// What each operation of `SeasonPassService` does while it holds the lock.
namespace {

using Result = SeasonPassActionResult;
using enum SeasonPassFailure;
using namespace SeasonPassMessages;

Result StillLocked() {
    return Result::Failed(Locked, "Season Pass is still locked.");
}

// Changes only the failure and the message. The rewards stay in the result, so `Publish` still
// announces them.
Result WithSavePending(Result result, std::string_view whatWasDone) {
    result.Failure = PersistenceFailed;
    result.Message = fmt::format("{}, but saving is pending. It will be retried automatically.", whatWasDone);
    return result;
}

} // namespace

Task<Result> SeasonPassService::InitializeAsync() {
    return Run([this](Batch granted) { return ReportReadiness(granted); });
}

Task<Result> SeasonPassService::ReportReadiness(Batch granted) {
    const Result result = Result::Succeeded(granted);
    if (stateStore->HasPendingSave()) co_return WithSavePending(result, "Season Pass state is ready");
    co_return result;
}

// The points go in before the wait for the lock, so they are in the state even while another
// operation is running. The season is entered first, so that they count for the current month and
// not for an ended one.
Task<Result> SeasonPassService::AddScoreAsync(int amount) {
    if (amount < 1) co_return Result::Failed(InvalidAmount, "Daily Token Score amount must be greater than zero.");
    if (EnterUnlockedSeason()) RaiseTotalScore(amount);
    const Work work = std::bind_front(&SeasonPassService::ReportScore, this, amount);
    co_return co_await Run(work);
}

Task<Result> SeasonPassService::ReportScore(int amount, Batch granted) {
    if (!IsUnlocked()) co_return LockedUntilChapter();
    co_return co_await PersistStateAsync(Result::Succeeded(granted, amount), "Season Pass progress was updated");
}

Task<Result> SeasonPassService::ClaimRewardAsync(SeasonPassTrack track, int level) {
    return Run([this, track, level](Batch granted) { return ClaimReward(track, level, granted); });
}

Task<Result> SeasonPassService::ClaimReward(SeasonPassTrack track, int level, Batch granted) {
    if (!IsUnlocked()) co_return StillLocked();
    // Judged under the lock and after the rollover, so the second of two quick taps meets a state
    // in which the first has marked the level.
    if (const auto refusal = SeasonPassClaimPolicy::Validate(*config, State(), track, level)) co_return *refusal;
    try {
        Batch batch = co_await GrantLevelReward(track, level);
        batch.Merge(granted);
        co_return co_await PersistStateAsync(Result::Succeeded(batch), "The reward was granted");
    } catch (const std::exception& error) {
        // If paying failed after the level was marked, the mark and the unpaid debt both stay, and
        // a later operation pays it. If `Validate` threw, neither was made.
        Log::Error(
            fmt::format("Season Pass reward grant failed for level {}, track {}: {}", level, track, error.what()));
        co_return Result::Failed(RewardGrantFailed, AboutError(error));
    }
}

Task<Result> SeasonPassService::ClaimAllAvailableAsync() {
    return Run([this](Batch granted) { return ClaimAll(granted); });
}

// Saves after each cell and stops at the first failure. If the second of three cells is granted
// but not saved, the result is that failure with the rewards of both, and the third stays
// claimable.
Task<Result> SeasonPassService::ClaimAll(Batch granted) {
    if (!IsUnlocked()) co_return StillLocked();
    Result result;
    for (const SeasonPassCell cell : SeasonPassClaimPolicy::GetUnclaimedCells(*config, State())) {
        result = co_await ClaimCell(cell);
        granted.Merge(result.GrantedRewards);
        if (!result.Success()) break;
    }
    if (!granted.HasRewards())
        co_return Result::Failed(NoClaimableRewards, "There are no available Season Pass rewards to claim.");
    result.GrantedRewards = granted;
    co_return result;
}

Task<Result> SeasonPassService::ClaimCell(SeasonPassCell cell) {
    // `GrantLevelReward` dereferences the slot without a test, so an unconfigured one must stop
    // here.
    if (!SeasonPassClaimPolicy::IsConfiguredSlot(*config, config->GetReward(cell.level, cell.track))) {
        co_return Result::Failed(InvalidConfiguration,
                                 AboutReward("_SEASON_CLAIM_STOPPED_NOT_CONFIGURED", cell.level, cell.track));
    }
    // Declared outside the `try`, so that the failure still carries the reward if saving throws.
    Batch batch;
    try {
        batch = co_await GrantLevelReward(cell.track, cell.level);
        const bool saved = co_await stateStore->SaveAsync();
        if (saved) co_return Result::Succeeded(batch);
        co_return Result::Failed(
            PersistenceFailed,
            "Some rewards were granted, but saving is pending. Remaining rewards were left claimable.", 0, batch);
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Season Pass claim-all stopped at level {}, track {}: {}", cell.level, cell.track,
                               error.what()));
        co_return Result::Failed(RewardGrantFailed, WithNumber("_SEASON_CLAIM_STOPPED", cell.level), 0, batch);
    }
}

Task<Result> SeasonPassService::ClaimExtraRewardAsync() {
    return Run([this](Batch granted) { return ClaimExtraReward(granted); });
}

Task<Result> SeasonPassService::ClaimExtraReward(Batch granted) {
    if (!IsUnlocked()) co_return StillLocked();
    const SeasonPassExtraRewardConfig& bonus = config->extraReward;
    if (!bonus.enabled)
        co_return Result::Failed(InvalidConfiguration, "The bonus Silver Chest reward is not configured.");
    if (SeasonPassClaimPolicy::CountUnclaimedExtraRewards(*config, State()) == 0)
        co_return Result::Failed(NoClaimableRewards, "There are no Silver Chests ready to open.");
    try {
        const SeasonPassRewardSlot slot{bonus.rewardId, bonus.Amount()};
        // Comes before the count moves, so that a reward which fails validation does not use up a
        // chest.
        rewardGranter->Validate(slot, config->rewardCatalog);
        // A negative saved count is taken as 0, so -2 becomes 1.
        State().claimedExtraRewards = std::max(State().claimedExtraRewards, 0) + 1;
        Batch batch = co_await GrantClaimed(slot);
        batch.AddPostLevelCapChests(1);
        batch.Merge(granted);
        co_return co_await PersistStateAsync(Result::Succeeded(batch), "The Silver Chest was opened");
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Season Pass Silver Chest grant failed: {}", error.what()));
        co_return Result::Failed(RewardGrantFailed, AboutError(error));
    }
}

// Not a coroutine: the key is read during the call, before the wait for the lock. `StepUp`
// compares it with the key after the rollover, and charges nothing if the season has changed.
Task<Result> SeasonPassService::TryGemStepUpAsync() {
    const SeasonPassProfileState* state = stateStore->State();
    const std::string season = state ? state->seasonKey.value_or("") : "";
    return Run([this, season](Batch granted) { return StepUp(season, granted); });
}

Task<Result> SeasonPassService::StepUp(std::string offeredSeason, Batch granted) {
    if (!IsUnlocked()) co_return LockedUntilChapter();
    // The player has seen the price of a level that is gone.
    if (State().seasonKey != offeredSeason) co_return Result::Failed(NotAvailable, "");
    // Kept from before the rise, as the charge and the result need the old figures. With 130 of
    // 200 points, 70 are added and the price is the one for 70.
    const SeasonPassProgress before = SeasonPassProgress::Of(*config, State().totalScore);
    // `ReachedLevel` leaves out the bonus chests, so Gems buy levels but no chests.
    if (before.ReachedLevel >= config->maximumLevel)
        co_return Result::Failed(MaximumLevelReached, "The final Season Pass level is already reached.");
    const int cost = before.GemStepUpCost;
    if (Hub().GetCurrencyBalance(CurrencyType::Gem) < cost)
        co_return Result::Failed(InsufficientGems, "The player does not have enough Gems.", cost);

    // Charging saves the profile, so the score goes in first: no file holds the payment without it.
    RaiseTotalScore(before.MissingScoreToNextLevel);
    Hub().DecreaseCurrency(cost, CurrencyType::Gem, SinkSourceReason::SeasonPass);
    co_return co_await PersistStateAsync(Result::Succeeded(granted, before.MissingScoreToNextLevel, cost),
                                         "Gems were spent and progress was updated");
}

// The track serves only to refuse `Free`: `EnterUnlockedSeason` tries every pass that the profile
// lists as paid.
Task<Result> SeasonPassService::ActivatePaidTrackAsync(SeasonPassTrack track) {
    if (track == SeasonPassTrack::Free)
        co_return Result::Failed(InvalidConfiguration, "The Free track does not require activation.");
    EnterUnlockedSeason();
    const Work work = std::bind_front(&SeasonPassService::ReportActivation, this);
    co_return co_await Run(work);
}

Task<Result> SeasonPassService::ReportActivation(Batch granted) {
    if (!IsUnlocked()) co_return StillLocked();
    co_return co_await PersistStateAsync(Result::Succeeded(granted), "The pass was activated");
}

Task<> SeasonPassService::MarkSeasonStartPopupSeenAsync() {
    return Discard(Run([this](Batch) { return MarkStartSeen(); }, Announce::StateOnly));
}

Task<Result> SeasonPassService::MarkStartSeen() {
    State().seasonStartPopupSeen = true;
    // The answer can be ignored: a failed save stays pending in the store, and the next operation
    // retries it.
    co_await stateStore->SaveAsync();
    co_return Result{};
}

Task<> SeasonPassService::AcknowledgeSeasonEndSummaryAsync() {
    return Discard(Run([this](Batch) { return ClearSummary(); }, Announce::StateOnly));
}

Task<Result> SeasonPassService::ClearSummary() {
    State().pendingSeasonEndSummary.clear();
    co_await stateStore->SaveAsync();
    co_return Result{};
}

// The caller must have checked that the slot exists. Validation comes first, so that a throw
// leaves the level unclaimed. Marking and owing follow without a wait, so no save can hold a
// claimed level whose reward is missing.
Task<SeasonPassGrantBatch> SeasonPassService::GrantLevelReward(SeasonPassTrack track, int level) {
    const SeasonPassRewardSlot slot = *config->GetReward(level, track);
    rewardGranter->Validate(slot, config->rewardCatalog);
    State().MarkClaimed(track, level);
    co_return co_await GrantClaimed(slot);
}

// Claims share the list of season-end debts, which is how a failed payment gets retried. `false`
// keeps the reward out of the season-end summary; a later retry does add it there.
Task<SeasonPassGrantBatch> SeasonPassService::GrantClaimed(SeasonPassRewardSlot slot) {
    const SeasonPassRewardRecord owed(slot.rewardId, slot.amount);
    AddOrAccumulate(State().deferredSeasonEndRewards, owed);
    return PayDebt(owed, false);
}

// Only the first rise since the last announcement records its level: gains from 3 to 4 and then to
// 6 are announced together as 4, 5 and 6. A negative total counts as 0, so -5 plus 30 gives 30.
void SeasonPassService::RaiseTotalScore(int amount) {
    if (!levelBeforeRise) levelBeforeRise = SeasonPassProgress::Of(*config, State().totalScore).ProgressionLevel;
    State().totalScore = SaturatingAdd(std::max(State().totalScore, 0), amount);
}

Task<Result> SeasonPassService::PersistStateAsync(Result result, std::string whatWasDone) {
    const bool saved = co_await stateStore->SaveAsync();
    if (!saved) co_return WithSavePending(result, whatWasDone);
    co_return result;
}

Result SeasonPassService::LockedUntilChapter() const {
    return Result::Failed(Locked, WithNumber("_SEASON_UNLOCKS_AFTER", config->unlockAfterCompletedChapter));
}

} // namespace features
