#pragma once

#include "engine/core/Event.h"
#include "engine/core/Waits.h"
#include "features/seasonpass/service/SeasonPassActionResult.h"
#include "features/seasonpass/service/SeasonPassSnapshot.h"

namespace features {

class ISeasonPassRewardGranter;
class ISeasonPassStateStore;
struct SeasonPassCell;

/// The one owner of the player's season progress. Operations run one at a time: each brings the state up to the
/// current month, makes its change, saves, and then raises the events. Once started, an operation runs to its end even
/// if its caller is cancelled, so that a closing screen cannot leave a reward granted but unclaimed.
class SeasonPassService : public Object {
public:
    using Result = SeasonPassActionResult;

    Event<const SeasonPassSnapshot&> StateChanged;
    Event<int> ScoreAdded;
    /// Bonus chests count on from the last level.
    Event<int> LevelUnlocked;
    Event<const SeasonPassGrantBatch&> RewardsGranted;
    Event<> SeasonRolledOver;

    /// The run's service, built on first use; empty while the feature is switched off or there is no app data.
    static Ref<SeasonPassService> Current();

    /// Without a granter or a store it uses the economy and the player's profile.
    explicit SeasonPassService(std::shared_ptr<const SeasonPassConfigSO> config,
                               std::shared_ptr<ISeasonPassRewardGranter> rewardGranter = {},
                               std::shared_ptr<ISeasonPassStateStore> stateStore = {});

    const SeasonPassConfigSO& Config() const { return *config; }
    bool IsUnlocked() const;
    /// Never rolls the season over.
    SeasonPassSnapshot GetSnapshot() const;

    Task<Result> InitializeAsync();
    Task<Result> AddScoreAsync(int amount);
    Task<Result> ClaimRewardAsync(SeasonPassTrack track, int level);
    Task<Result> ClaimAllAvailableAsync();
    Task<Result> ClaimExtraRewardAsync();
    Task<Result> TryGemStepUpAsync();
    Task<Result> ActivatePaidTrackAsync(SeasonPassTrack track);
    Task<> MarkSeasonStartPopupSeenAsync();
    Task<> AcknowledgeSeasonEndSummaryAsync();

private:
    using Batch = SeasonPassGrantBatch;
    /// An operation's own step. It is given what the rollover granted.
    using Work = std::function<Task<Result>(Batch)>;
    enum class Announce { Everything, StateOnly };

    struct EnsureSeasonResult {
        bool RolledOver = false;
        Batch GrantedRewards;
    };
    struct Outcome {
        Result result;
        bool rolledOver = false;
        int levelBefore = 0;
        std::exception_ptr error;
    };

    Task<Result> Run(Work work, Announce announce = Announce::Everything);
    Task<> RunToEnd(Work work, Announce announce, Completion<Outcome> done);
    Task<Outcome> RunLocked(Work work);
    void Publish(const Outcome& outcome, Announce announce);

    Task<EnsureSeasonResult> EnsureCurrentSeasonInternalAsync();
    Task<Batch> RetryDeferredSeasonEndRewardsInternalAsync();

    Task<Result> ReportReadiness(Batch granted);
    Task<Result> AddScore(int amount, Batch granted);
    Task<Result> ClaimReward(SeasonPassTrack track, int level, Batch granted);
    Task<Result> ClaimAll(Batch granted);
    Task<Result> ClaimExtraReward(Batch granted);
    Task<Result> StepUp(Batch granted);
    Task<Result> Activate(SeasonPassTrack track, Batch granted);
    Task<Result> MarkStartSeen();
    Task<Result> ClearSummary();

    /// One step of claiming everything: it fails if the rest must wait.
    Task<Result> ClaimCell(SeasonPassCell cell);
    Task<Batch> GrantLevelReward(SeasonPassTrack track, int level);
    void RaiseTotalScore(int amount);
    /// Saves, and turns the result into a `PersistenceFailed` that begins with `whatWasDone` if that fails.
    Task<Result> PersistStateAsync(Result result, std::string whatWasDone);
    bool IsSeasonCurrent() const;
    SeasonPassProfileState& State() const;
    Result LockedUntilChapter() const;

    std::shared_ptr<const SeasonPassConfigSO> config;
    std::shared_ptr<ISeasonPassRewardGranter> rewardGranter;
    std::shared_ptr<ISeasonPassStateStore> stateStore;
    bool mutationLock = false;
};

} // namespace features
