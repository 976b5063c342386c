#pragma once

#include <map>
#include <vector>

#include "data/enums/FeatureType.h"
#include "data/progression/PlayerLevel.h"

namespace data {

/// How far the player has come: chapters on both tracks, waves, milestones and the player level.
struct ProgressionData {
    int tutorialLevel = 0;
    /// -1 until the tutorial battle is won.
    int lastUnlockedChapter = 0;
    int lastUnlockedEpicChapter = 0;
    int lastPlayedChapter = 0;
    std::map<int, int> passedWavesPerChapter;
    std::vector<int> claimedWavesMilestonesIDs;
    PlayerLevel playerLevel;
    bool playerXpMigrationApplied = false;

    ProgressionData();
    /// Takes over everything but `lastPlayedChapter`.
    void SetData(const ProgressionData& data);
    void ResetData();
    void UnlockAllChapters();
    bool IsFeatureLocked(FeatureType feature) const;

    FIELDS(tutorialLevel, lastUnlockedChapter, lastUnlockedEpicChapter, lastPlayedChapter, passedWavesPerChapter,
           claimedWavesMilestonesIDs, playerLevel, playerXpMigrationApplied)
};

} // namespace data
