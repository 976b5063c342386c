/*
 * Season operations share one path: a public call hands its step to `Run`, which starts
 * `RunToEnd`; that takes the lock, enters today's month, pays what is still owed, runs the step,
 * and raises the events after the lock is released. `hasRolledOver` and `levelBeforeRise` carry
 * news from the state change to its event, across several operations if need be. The state is
 * fetched from the store at each use, because a wait may replace it.
 */
#include "features/seasonpass/service/SeasonPassService.h"

#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/rewards/SeasonPassCalendar.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "features/seasonpass/service/SeasonPassClaimPolicy.h"
#include "features/seasonpass/service/SeasonPassRewardGranter.h"
#include "features/seasonpass/service/SeasonPassRolloverPlanner.h"
#include "features/seasonpass/service/SeasonPassStateStore.h"
#include "foundation/config/FeatureFlags.h"

namespace features {

namespace {

using app::TimeManager;
using Result = SeasonPassActionResult;

/// Far more than a season pays: the amount may come from a damaged save.
constexpr int kMostChestsOwed = 200;

RunState<std::shared_ptr<SeasonPassService>> current;

SeasonPassPeriod CurrentPeriod() {
    return SeasonPassCalendar::GetPeriod(TimeManager::UtcNow());
}

// Trims only what the catalog knows as a chest: 5000 chests become 200, while 3 chests, other
// rewards and unknown ids keep their amounts.
void LimitChests(SeasonPassRecords& debts, const SeasonPassRewardCatalogSO& catalog) {
    for (SeasonPassRewardRecord& owed : debts) {
        const SeasonPassRewardDefinition* entry = catalog.TryResolve(owed.rewardId);
        if (entry && entry->IsChest()) owed.amount = std::min(owed.amount, kMostChestsOwed);
    }
}

} // namespace

Ref<SeasonPassService> SeasonPassService::Current() {
    const Ref<AppData> appData = AppData::Instance();
    if (!appData || !appData->seasonPassConfig || !FeatureFlags::SeasonPass()) return {};
    if (!*current) *current = std::make_shared<SeasonPassService>(appData->seasonPassConfig);
    return *current;
}

// The slot is emptied before `EndLife`, so that `Current` cannot hand out the old service while it
// winds down.
void SeasonPassService::EndRun() {
    if (const auto old = std::exchange(*current, nullptr)) old->EndLife();
}

SeasonPassService::SeasonPassService(std::shared_ptr<const SeasonPassConfigSO> config,
                                     std::shared_ptr<ISeasonPassRewardGranter> rewardGranter,
                                     std::shared_ptr<ISeasonPassStateStore> stateStore)
    : config(std::move(config)),
      rewardGranter(rewardGranter ? rewardGranter : std::make_shared<SeasonPassRewardGranter>()),
      stateStore(stateStore ? stateStore : std::make_shared<DataHubSeasonPassStateStore>()) {}

bool SeasonPassService::IsUnlocked() const {
    const DataHub* hub = FindHub();
    if (!hub || !hub->userProfile || !hub->userProfile->progressionData) return false;
    return CurrentProgression().lastUnlockedChapter >= config->unlockAfterCompletedChapter;
}

// The key comes from the saved state but the dates from today's month, so the two can differ until
// the season is rolled over.
SeasonPassSnapshot SeasonPassService::GetSnapshot() const {
    const SeasonPassProfileState* state = stateStore->State();
    const SeasonPassPeriod period = CurrentPeriod();
    SeasonPassSnapshot snapshot{SeasonPassProgress::Of(*config, state ? state->totalScore : 0), period.Key,
                                period.StartUtc, period.EndUtc, IsUnlocked()};
    if (!state) return snapshot;

    snapshot.SeasonKey = state->seasonKey.value_or(period.Key);
    snapshot.EpicPassOwned = state->epicPassOwned;
    snapshot.LegendaryPassOwned = state->legendaryPassOwned;
    snapshot.ClaimedExtraRewards = std::max(state->claimedExtraRewards, 0);
    snapshot.UnclaimedExtraRewardCount = SeasonPassClaimPolicy::CountUnclaimedExtraRewards(*config, *state);
    snapshot.claimableCount =
        SeasonPassClaimPolicy::CountClaimable(*config, *state) + snapshot.UnclaimedExtraRewardCount;
    snapshot.ShouldShowSeasonStartPopup = snapshot.IsUnlocked && !state->seasonStartPopupSeen;
    snapshot.PendingSeasonEndSummary = state->pendingSeasonEndSummary;
    return snapshot;
}

// Stays out while an operation holds the lock, since that one enters the season itself.
// `hasRolledOver` lasts until it is announced, so a later call can start the operation again.
void SeasonPassService::FollowCalendar() {
    if (mutationLock || TimeManager::IsSynchronising() || !stateStore->State()) return;
    const bool hasNewPass = EnterCurrentSeason();
    if (hasNewPass || hasRolledOver) Start(Discard(InitializeAsync()));
}

SeasonPassProfileState& SeasonPassService::State() const {
    SeasonPassProfileState* state = stateStore->State();
    if (!state) throw std::logic_error("Season Pass configuration or state is not ready.");
    return *state;
}

// The started task does not throw to this caller directly, so an exception travels in the outcome
// and is thrown again here.
Task<Result> SeasonPassService::Run(Work work, Announce announce) {
    const Completion<Outcome> done;
    Start(RunToEnd(std::move(work), announce, done));
    const Outcome outcome = co_await done.Result();
    if (outcome.error) std::rethrow_exception(outcome.error);
    co_return outcome.result;
}

Task<> SeasonPassService::RunToEnd(Work work, Announce announce, Completion<Outcome> done) {
    Outcome outcome;
    try {
        // The lock is free again once `RunLocked` returns, so a listener that `Publish` calls can
        // start another operation.
        outcome.result = co_await RunLocked(std::move(work));
        Publish(outcome.result, announce);
    } catch (const std::exception&) {
        outcome.error = std::current_exception();
    }
    done.TrySet(std::move(outcome));
}

Task<Result> SeasonPassService::RunLocked(Work work) {
    // Tested again after each frame, because another waiter may have taken the lock first. No wait
    // may come between the last test and taking it.
    while (mutationLock)
        co_await NextFrame();
    mutationLock = true;
    const Finally release([this] { mutationLock = false; });

    if (!stateStore->State()) {
        co_return Result::Failed(SeasonPassFailure::NotAvailable,
                                 "Season Pass configuration or player profile is not ready.");
    }
    const Batch granted = co_await EnsureCurrentSeasonInternalAsync();
    co_return co_await work(granted);
}

void SeasonPassService::Publish(const Result& result, Announce announce) {
    // Leaving here keeps `levelBeforeRise` and `hasRolledOver` for a later operation that has
    // something to announce.
    if (!result.TookEffect() && !result.GrantedRewards.HasRewards()) return;

    const SeasonPassSnapshot snapshot = GetSnapshot();
    const int levelBefore = std::exchange(levelBeforeRise, std::nullopt).value_or(snapshot.ProgressionLevel);
    if (announce == Announce::Everything) {
        if (std::exchange(hasRolledOver, false)) SeasonRolledOver();
        if (result.GrantedRewards.HasRewards()) RewardsGranted(result.GrantedRewards);
    }
    StateChanged(snapshot);
    if (result.ScoreAdded > 0) ScoreAdded(result.ScoreAdded);
    // A rise from 4 to 6 raises the event for 5 and 6. With no rise recorded, the loop does not
    // run.
    for (int level = levelBefore + 1; level <= snapshot.ProgressionLevel; ++level)
        LevelUnlocked(level);
}

// The month turns before paid passes are activated, so that a pass goes to the new season and not
// to the ended one. Either change marks the state as unsaved.
bool SeasonPassService::EnterCurrentSeason() {
    const std::optional<std::string> before = State().seasonKey;
    const bool isDateTrusted = TimeManager::IsTrusted();
    hasRolledOver |= SeasonPassRolloverPlanner::TurnTo(*config, State(), CurrentPeriod().Key, isDateTrusted);
    if (isDateTrusted) SeasonPassRolloverPlanner::SettleSeason(*config, State());
    const bool hasNewPass = ActivatePaidPasses();
    if (State().seasonKey != before || hasNewPass) stateStore->MarkDirty();
    return hasNewPass;
}

// Removes from the list what it activates. If a track is listed twice, the first entry activates
// it, and the second finds it owned and stays.
bool SeasonPassService::ActivatePaidPasses() {
    if (!IsUnlocked()) return false;
    return std::erase_if(CurrentProfile().paidPasses, [this](SeasonPassTrack track) {
               if (State().IsTrackOwned(track)) return false;
               State().ActivateTrack(track);
               if (!TimeManager::IsTrusted()) State().undatedPasses.push_back(track);
               return true;
           }) > 0;
}

bool SeasonPassService::EnterUnlockedSeason() {
    if (!stateStore->State() || !IsUnlocked()) return false;
    EnterCurrentSeason();
    return true;
}

Task<SeasonPassGrantBatch> SeasonPassService::EnsureCurrentSeasonInternalAsync() {
    EnterCurrentSeason();
    const bool isSaved = co_await stateStore->RetryPendingSaveAsync();
    // A rollover that is not on file yet holds back the payments: the debts stay in the state for
    // a later operation. Other unsaved changes do not stop them.
    if (!isSaved && hasRolledOver) {
        Log::Error("Season Pass rollover debt could not be persisted; automatic grants were deferred.");
        co_return Batch();
    }
    if (!isSaved)
        Log::Warning("Season Pass has unsaved profile changes; the next mutation will retry persistence again.");
    co_return co_await RetryDeferredSeasonEndRewardsInternalAsync();
}

Task<SeasonPassGrantBatch> SeasonPassService::RetryDeferredSeasonEndRewardsInternalAsync() {
    Batch granted;
    LimitChests(State().deferredSeasonEndRewards, config->rewardCatalog);
    // A copy, because `PayDebt` strikes entries off the list in the state while this loop runs.
    const SeasonPassRecords debts = State().deferredSeasonEndRewards;
    for (const SeasonPassRewardRecord& owed : debts) {
        try {
            // Merged before the save, so that a grant is reported even if saving fails. A failed
            // save ends the loop; a failed grant only skips to the next debt.
            granted.Merge(co_await PayDebt(owed, true));
            const bool saved = co_await stateStore->SaveAsync();
            if (saved) continue;
            Log::Error(fmt::format("Deferred Season Pass reward '{}' was granted, but persistence failed. Remaining "
                                   "rewards will be retried later.",
                                   owed.rewardId));
            break;
        } catch (const std::exception& error) {
            Log::Error(
                fmt::format("Deferred Season Pass reward '{}' will be retried: {}", owed.rewardId, error.what()));
        }
    }
    co_return granted;
}

// The granter may pay less than it is asked for. If 120 are owed and it pays at most 50 at a time,
// the parts are 50, 50 and 20, with a save here after the first two. An amount below 1 pays
// nothing.
Task<SeasonPassGrantBatch> SeasonPassService::PayDebt(SeasonPassRewardRecord owed, bool isSeasonEnd) {
    Batch paid;
    while (owed.amount > 0) {
        const Batch part = co_await rewardGranter->GrantAsync({owed.rewardId, owed.amount}, config->rewardCatalog);
        SeasonPassRewardRecord done = owed;
        done.amount = part.configuredRewards.at(0).amount;
        // No wait may come between the grant and this line, or a save could hold both the reward
        // and its debt.
        StrikeOff(State().deferredSeasonEndRewards, done);
        if (isSeasonEnd) AddOrAccumulate(State().pendingSeasonEndSummary, done);
        owed.amount -= done.amount;
        paid.Merge(part);
        // Its contents are saved already, so the debt must go in the same step. The caller saves the last part.
        if (owed.amount > 0) co_await stateStore->SaveAsync();
    }
    co_return paid;
}

} // namespace features
