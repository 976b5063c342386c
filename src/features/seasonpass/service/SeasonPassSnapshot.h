#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"
#include "engine/core/DateTime.h"

namespace features {

/// Where a total score stands in the season.
struct SeasonPassProgress {
    static SeasonPassProgress Of(const SeasonPassConfigSO& config, int totalScore);

    int TotalScore = 0;
    int ReachedLevel = 0;
    /// Goes on past the last level, by one for each bonus chest.
    int ProgressionLevel = 0;
    int NextLevel = 1;
    /// Towards the next level or bonus chest; both are 0 when nothing is left to earn.
    int ScoreIntoLevel = 0;
    int ScoreRequiredForLevel = 0;
    int MissingScoreToNextLevel = 0;
    int GemStepUpCost = 0;
    int EarnedExtraRewards = 0;

    bool IsFinished() const { return ScoreRequiredForLevel < 1; }
    /// The level being worked on, or the final one.
    int ShownLevel() const { return IsFinished() ? ProgressionLevel : NextLevel; }
    float Fill() const { return IsFinished() ? 1 : Clamp01(float(ScoreIntoLevel) / float(ScoreRequiredForLevel)); }
};

/// The season as the screens read it.
struct SeasonPassSnapshot : SeasonPassProgress {
    std::string SeasonKey;
    DateTime StartUtc;
    DateTime EndUtc;
    bool IsUnlocked = false;
    bool EpicPassOwned = false;
    bool LegendaryPassOwned = false;
    int ClaimedExtraRewards = 0;
    int UnclaimedExtraRewardCount = 0;
    /// Level rewards and bonus chests together.
    int claimableCount = 0;
    bool ShouldShowSeasonStartPopup = false;
    std::vector<SeasonPassRewardRecord> PendingSeasonEndSummary;

    bool HasClaimableRewards() const { return claimableCount > 0; }
};

} // namespace features
