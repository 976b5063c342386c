/*
 * Holds a player's level, the experience left toward the next one and the total ever gained, and
 * turns gains into level-ups. AddExperience does the main work, and both Increase and
 * SetTotalExperience go through it. The price of the next level comes from the config for the
 * current level and is kept in levelMilestone, so it must be refreshed whenever the level changes.
 */
#include "data/progression/PlayerLevel.h"

#include "foundation/math/Saturating.h"

namespace data {
namespace {

/// Remote values can make a level cost one point and a win worth billions. What is left over waits for the next gain.
constexpr int kMostLevelUpsAtOnce = 10'000;

} // namespace

// Describes a gain of nothing: old and new values are equal. AddExperience starts from it and
// overwrites the new side.
XpGainResult XpGainResult::Empty(const PlayerLevel& level, const PlayerXpConfig& config) {
    return {.OldLevel = level.currentLevel,
            .NewLevel = level.currentLevel,
            .OldExperience = level.experience,
            .RemainingXp = level.experience,
            .NextLevelCost = level.GetNextLevelCost(config),
            .OldTotalExperience = level.totalExperience,
            .TotalExperience = level.totalExperience};
}

XpGainResult PlayerLevel::AddExperience(int amount, const PlayerXpConfig& config) {
    SyncTotalExperience();
    // Taken after the sync and before any change, so that the old values in the result are right.
    XpGainResult result = XpGainResult::Empty(*this, config);
    if (amount < 1) return result;

    totalExperience = Summable(totalExperience) + Summable(amount);
    experience = SaturatingAdd(experience, amount);
    levelMilestone = GetNextLevelCost(config);
    // If levels 0 and 1 cost 100 and 150, a gain of 270 from zero leaves 170 at level 1, then 20
    // at level 2. At the cap, experience may stay at or above the milestone.
    for (int levelUps = 0; experience >= levelMilestone && levelUps < kMostLevelUpsAtOnce; ++levelUps) {
        experience -= levelMilestone;
        currentLevel = SaturatingAdd(currentLevel, 1);
        levelMilestone = GetNextLevelCost(config);
    }

    result.GainedXp = amount;
    result.NewLevel = currentLevel;
    result.RemainingXp = experience;
    result.NextLevelCost = levelMilestone;
    result.LevelUps = currentLevel - result.OldLevel;
    result.TotalExperience = totalExperience;
    return result;
}

void PlayerLevel::Increase(int amount) {
    AddExperience(amount);
}

int PlayerLevel::GetNextLevelCost(const PlayerXpConfig& config) const {
    return config.LevelCost(currentLevel);
}

void PlayerLevel::SyncTotalExperience() {
    // The total can never be less than the experience in hand: a total of 0 with 40 experience
    // becomes 40.
    totalExperience = std::max<int64_t>(totalExperience, experience);
}

void PlayerLevel::SetTotalExperience(int64_t targetTotalExperience, const PlayerXpConfig& config) {
    Reset();
    // Reset used the default config. AddExperience returns early for a target below 1, so the
    // milestone from the given config must be set here.
    levelMilestone = GetNextLevelCost(config);
    AddExperience(ClampToInt(targetTotalExperience), config);
}

bool PlayerLevel::HasAnyXpPoints() {
    // Syncs first, so experience counts even when the total lags behind; this is why the method is
    // not const.
    SyncTotalExperience();
    return totalExperience > 0;
}

void PlayerLevel::Levelup() {
    ++currentLevel;
    // Leftover experience is dropped here, whereas AddExperience carries it over.
    experience = 0;
    SyncTotalExperience();
    levelMilestone = GetNextLevelCost();
}

void PlayerLevel::Reset() {
    currentLevel = 0;
    experience = 0;
    totalExperience = 0;
    levelMilestone = GetNextLevelCost();
}

void PlayerLevel::SetLevel(const PlayerLevel& playerLevel) {
    currentLevel = playerLevel.currentLevel;
    experience = playerLevel.experience;
    totalExperience = playerLevel.totalExperience;
    SyncTotalExperience();
    // A source without a positive milestone gets one worked out from the level just copied, so
    // currentLevel must be set first.
    levelMilestone = playerLevel.levelMilestone > 0 ? playerLevel.levelMilestone : GetNextLevelCost();
}

} // namespace data
