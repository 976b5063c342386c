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
/// current month, makes its change, saves, and then raises the events. What was earned or paid for is in the state at
/// once, and what is owed is struck off in the step that grants it, so that every save holds both or neither. Once
/// started, an operation runs to its end even if its caller is cancelled, so that a closing screen cannot leave a
/// reward granted but unclaimed.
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
    /// Ends it with all that it is doing, before another save comes into force.
    static void EndRun();

    /// Without a granter or a store it uses the economy and the player's profile.
    explicit SeasonPassService(std::shared_ptr<const SeasonPassConfigSO> config,
                               std::shared_ptr<ISeasonPassRewardGranter> rewardGranter = {},
                               std::shared_ptr<ISeasonPassStateStore> stateStore = {});

    const SeasonPassConfigSO& Config() const { return *config; }
    bool IsUnlocked() const;
    /// Never rolls the season over.
    SeasonPassSnapshot GetSnapshot() const;
    /// Due about once a second wherever the season is shown: rolls it over when its month has ended.
    void FollowCalendar();

    Task<Result> InitializeAsync();
    Task<Result> AddScoreAsync(int amount);
    Task<Result> ClaimRewardAsync(SeasonPassTrack track, int level);
    Task<Result> ClaimAllAvailableAsync();
    Task<Result> ClaimExtraRewardAsync();
    Task<Result> TryGemStepUpAsync();
    /// Puts a pass in force that the profile lists as paid. Every other operation does so too.
    Task<Result> ActivatePaidTrackAsync(SeasonPassTrack track);
    Task<> MarkSeasonStartPopupSeenAsync();
    Task<> AcknowledgeSeasonEndSummaryAsync();

private:
    using Batch = SeasonPassGrantBatch;
    /// An operation's own step. It is given what the rollover granted.
    using Work = std::function<Task<Result>(Batch)>;
    enum class Announce { Everything, StateOnly };

    struct Outcome {
        Result result;
        std::exception_ptr error;
    };

    Task<Result> Run(Work work, Announce announce = Announce::Everything);
    Task<> RunToEnd(Work work, Announce announce, Completion<Outcome> done);
    Task<Result> RunLocked(Work work);
    void Publish(const Result& result, Announce announce);

    /// Without waiting, and without paying what the old season owes. Answers whether a paid pass came into force.
    bool EnterCurrentSeason();
    bool EnterUnlockedSeason();
    /// A pass that is owned already waits for the next season.
    bool ActivatePaidPasses();
    Task<Batch> EnsureCurrentSeasonInternalAsync();
    Task<Batch> RetryDeferredSeasonEndRewardsInternalAsync();
    /// Pays in parts, and strikes off each in the step that grants it.
    Task<Batch> PayDebt(SeasonPassRewardRecord owed, bool isSeasonEnd);

    Task<Result> ReportReadiness(Batch granted);
    Task<Result> ReportScore(int amount, Batch granted);
    Task<Result> ClaimReward(SeasonPassTrack track, int level, Batch granted);
    Task<Result> ClaimAll(Batch granted);
    Task<Result> ClaimExtraReward(Batch granted);
    Task<Result> StepUp(std::string offeredSeason, Batch granted);
    Task<Result> ReportActivation(Batch granted);
    Task<Result> MarkStartSeen();
    Task<Result> ClearSummary();

    /// One step of claiming everything: it fails if the rest must wait.
    Task<Result> ClaimCell(SeasonPassCell cell);
    Task<Batch> GrantLevelReward(SeasonPassTrack track, int level);
    /// Owes the reward, and pays it.
    Task<Batch> GrantClaimed(SeasonPassRewardSlot slot);
    void RaiseTotalScore(int amount);
    /// Saves, and turns the result into a `PersistenceFailed` that begins with `whatWasDone` if that fails.
    Task<Result> PersistStateAsync(Result result, std::string whatWasDone);
    SeasonPassProfileState& State() const;
    Result LockedUntilChapter() const;

    std::shared_ptr<const SeasonPassConfigSO> config;
    std::shared_ptr<ISeasonPassRewardGranter> rewardGranter;
    std::shared_ptr<ISeasonPassStateStore> stateStore;
    bool mutationLock = false;
    // Not yet announced.
    bool hasRolledOver = false;
    std::optional<int> levelBeforeRise;
};

} // namespace features
