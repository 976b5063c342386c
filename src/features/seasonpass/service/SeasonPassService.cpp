#include "features/seasonpass/service/SeasonPassService.h"

#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "features/seasonpass/service/SeasonPassCalendar.h"
#include "features/seasonpass/service/SeasonPassClaimPolicy.h"
#include "features/seasonpass/service/SeasonPassRewardGranter.h"
#include "features/seasonpass/service/SeasonPassRolloverPlanner.h"
#include "features/seasonpass/service/SeasonPassStateStore.h"
#include "foundation/config/FeatureFlags.h"

namespace features {

namespace {

using Result = SeasonPassActionResult;

RunState<std::shared_ptr<SeasonPassService>> current;

SeasonPassPeriod CurrentPeriod() {
    return SeasonPassCalendar::GetPeriod(app::TimeManager::UtcNow());
}

} // namespace

Ref<SeasonPassService> SeasonPassService::Current() {
    const Ref<AppData> appData = AppData::Instance();
    if (!appData || !appData->seasonPassConfig || !app::FeatureFlags::SeasonPass()) return {};
    if (!*current) *current = std::make_shared<SeasonPassService>(appData->seasonPassConfig);
    return *current;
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
    snapshot.ClaimableCount =
        SeasonPassClaimPolicy::CountClaimable(*config, *state) + snapshot.UnclaimedExtraRewardCount;
    snapshot.ShouldShowSeasonStartPopup = snapshot.IsUnlocked && !state->seasonStartPopupSeen;
    snapshot.PendingSeasonEndSummary = state->pendingSeasonEndSummary;
    return snapshot;
}

bool SeasonPassService::IsSeasonCurrent() const {
    const SeasonPassProfileState* state = stateStore->State();
    return state && state->seasonKey == CurrentPeriod().Key;
}

SeasonPassProfileState& SeasonPassService::State() const {
    SeasonPassProfileState* state = stateStore->State();
    if (!state) throw std::logic_error("Season Pass configuration or state is not ready.");
    return *state;
}

Task<Result> SeasonPassService::Run(Work work, Announce announce) {
    const Completion<Outcome> done;
    StartDetached(RunToEnd(std::move(work), announce, done));
    const Outcome outcome = co_await done.Result();
    if (outcome.error) std::rethrow_exception(outcome.error);
    co_return outcome.result;
}

Task<> SeasonPassService::RunToEnd(Work work, Announce announce, Completion<Outcome> done) {
    Outcome outcome;
    try {
        outcome = co_await RunLocked(std::move(work));
        Publish(outcome, announce);
    } catch (const std::exception&) {
        outcome.error = std::current_exception();
    }
    done.TrySet(std::move(outcome));
}

Task<SeasonPassService::Outcome> SeasonPassService::RunLocked(Work work) {
    while (mutationLock)
        co_await NextFrame();
    mutationLock = true;
    const Finally release([this] { mutationLock = false; });

    Outcome outcome;
    if (!stateStore->State()) {
        outcome.result = Result::Failed(SeasonPassFailure::NotAvailable,
                                        "Season Pass configuration or player profile is not ready.");
        co_return outcome;
    }
    const EnsureSeasonResult season = co_await EnsureCurrentSeasonInternalAsync();
    outcome.rolledOver = season.RolledOver;
    outcome.levelBefore = SeasonPassProgress::Of(*config, State().totalScore).ProgressionLevel;
    outcome.result = co_await work(season.GrantedRewards);
    co_return outcome;
}

void SeasonPassService::Publish(const Outcome& outcome, Announce announce) {
    const Result& result = outcome.result;
    if (!result.TookEffect() && !result.GrantedRewards.HasRewards()) return;

    const SeasonPassSnapshot snapshot = GetSnapshot();
    if (announce == Announce::Everything) {
        if (outcome.rolledOver) SeasonRolledOver();
        if (result.GrantedRewards.HasRewards()) RewardsGranted(result.GrantedRewards);
    }
    StateChanged(snapshot);
    if (result.ScoreAdded < 1) return;
    ScoreAdded(result.ScoreAdded);
    for (int level = outcome.levelBefore + 1; level <= snapshot.ProgressionLevel; ++level)
        LevelUnlocked(level);
}

Task<SeasonPassService::EnsureSeasonResult> SeasonPassService::EnsureCurrentSeasonInternalAsync() {
    const bool isSaved = co_await stateStore->RetryPendingSaveAsync();
    if (!isSaved)
        Log::Warning("Season Pass has unsaved profile changes; the next mutation will retry persistence again.");

    EnsureSeasonResult result;
    const std::string key = CurrentPeriod().Key;
    const std::string savedKey = State().seasonKey.value_or("");
    if (savedKey.empty()) {
        State() = SeasonPassProfileState::Create(key);
        co_await stateStore->SaveAsync();
        co_return result;
    }
    if (savedKey != key) {
        State() = SeasonPassRolloverPlanner::PlanNextSeason(*config, State(), key);
        result.RolledOver = true;
        // The debt is on disk before any of it is paid.
        const bool saved = co_await stateStore->SaveAsync();
        if (!saved) {
            Log::Error("Season Pass rollover debt could not be persisted; automatic grants were deferred.");
            co_return result;
        }
    }
    result.GrantedRewards = co_await RetryDeferredSeasonEndRewardsInternalAsync();
    co_return result;
}

Task<SeasonPassGrantBatch> SeasonPassService::RetryDeferredSeasonEndRewardsInternalAsync() {
    Batch granted;
    const SeasonPassRecords debts = State().deferredSeasonEndRewards;
    for (const SeasonPassRewardRecord& owed : debts) {
        try {
            const SeasonPassRewardSlot slot{owed.rewardId, owed.amount};
            granted.Merge(co_await rewardGranter->GrantAsync(slot, config->rewardCatalog));
            SeasonPassRecords& left = State().deferredSeasonEndRewards;
            const auto paid = std::ranges::find(left, owed.rewardId, &SeasonPassRewardRecord::rewardId);
            if (paid != left.end()) left.erase(paid);
            AddOrAccumulate(State().pendingSeasonEndSummary, owed);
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

} // namespace features
