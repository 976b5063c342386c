/*
 * Turns a total score into a place in the season. The configuration supplies the levels, chests
 * and prices; the rest depends on whether a level is still to be reached, a chest is being earned,
 * or nothing is left.
 */
#include "features/seasonpass/service/SeasonPassSnapshot.h"

namespace features {

SeasonPassProgress SeasonPassProgress::Of(const SeasonPassConfigSO& config, int totalScore) {
    SeasonPassProgress progress;
    progress.TotalScore = std::max(totalScore, 0);
    progress.ReachedLevel = config.GetReachedLevel(totalScore);
    progress.EarnedExtraRewards = config.GetEarnedExtraRewardCount(totalScore);
    progress.ProgressionLevel = progress.ReachedLevel + progress.EarnedExtraRewards;
    progress.NextLevel = progress.ProgressionLevel + 1;
    const int scoreIntoNextLevel = config.GetScoreIntoNextLevel(totalScore);

    const SeasonPassExtraRewardConfig& bonus = config.extraReward;
    if (progress.ReachedLevel < config.maximumLevel) {
        progress.ScoreIntoLevel = scoreIntoNextLevel;
        progress.ScoreRequiredForLevel = config.GetScoreRequiredForLevel(progress.NextLevel);
        progress.MissingScoreToNextLevel = std::max(progress.ScoreRequiredForLevel - scoreIntoNextLevel, 0);
        progress.GemStepUpCost = config.CalculateGemCost(progress.MissingScoreToNextLevel);
    } else if (progress.EarnedExtraRewards >= bonus.MaximumRewards()) {
        // The required score stays 0, which is how `IsFinished` recognises the end.
        progress.NextLevel = progress.ProgressionLevel;
    } else if (bonus.enabled) {
        progress.ScoreRequiredForLevel = bonus.ScorePerReward();
        // With 250 points and 100 for each chest, 50 count towards the next one.
        progress.ScoreIntoLevel = scoreIntoNextLevel % bonus.ScorePerReward();
    }
    return progress;
}

} // namespace features
