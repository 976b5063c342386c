#pragma once

#include <cstdint>

#include "data/design/remote/PlayerXpConfig.h"

namespace data {

struct PlayerLevel;

/// The outcome of one grant of experience.
struct XpGainResult {
    int GainedXp = 0;
    int OldLevel = 0;
    int NewLevel = 0;
    int OldExperience = 0;
    int RemainingXp = 0;
    int NextLevelCost = 0;
    int LevelUps = 0;
    int64_t OldTotalExperience = 0;
    int64_t TotalExperience = 0;

    /// The result of a grant of nothing.
    static XpGainResult Empty(const PlayerLevel& level, const PlayerXpConfig& config);
};

/// The player's account level and the loop that turns experience into levels.
struct PlayerLevel {
    int currentLevel = 0;
    /// Collected inside the current level.
    int experience = 0;
    int64_t totalExperience = 0;
    /// The cost of the next level.
    int levelMilestone = 0;
    int defaultMilestone = 10;

    XpGainResult AddExperience(int amount, const PlayerXpConfig& config = PlayerXpConfig::Default());
    void Increase(int amount);
    int GetNextLevelCost(const PlayerXpConfig& config = PlayerXpConfig::Default()) const;
    void SyncTotalExperience();
    void SetTotalExperience(int64_t targetTotalExperience, const PlayerXpConfig& config = PlayerXpConfig::Default());
    bool HasAnyXpPoints();
    void Levelup();
    void Reset();
    void SetLevel(const PlayerLevel& playerLevel);

    FIELDS(currentLevel, experience, totalExperience, levelMilestone, defaultMilestone)
};

} // namespace data
