/*
 * Fills, copies and resets the record of the player's progress, and tells whether a feature is
 * still locked by comparing its required chapter with the last unlocked one.
 */
#include "data/save/ProgressionData.h"

#include "data/AppData.h"

namespace data {
namespace {

constexpr int kChaptersWithWaveEntry = 101;
constexpr int kChapterOfUnlockAll = 9;

} // namespace

ProgressionData::ProgressionData() {
    for (int chapter = 0; chapter < kChaptersWithWaveEntry; ++chapter)
        passedWavesPerChapter[chapter] = 0;
}

void ProgressionData::SetData(const ProgressionData& data) {
    // Set aside because the assignment below overwrites it with everything else.
    const int ownLastPlayedChapter = lastPlayedChapter;
    *this = data;
    lastPlayedChapter = ownLastPlayedChapter;
    playerLevel.SetLevel(data.playerLevel);
}

void ProgressionData::ResetData() {
    // Read before the assignment, which leaves just the constructor's 101 entries. With 120
    // entries before, chapters 0 to 119 are all zero afterwards.
    const int waveEntries = static_cast<int>(passedWavesPerChapter.size());
    *this = ProgressionData();
    for (int chapter = 0; chapter < waveEntries; ++chapter)
        passedWavesPerChapter[chapter] = 0;
    // Replaces the default of 0, so that even a feature that requires chapter 0 is locked.
    lastUnlockedChapter = -1;
    playerLevel.Reset();
}

void ProgressionData::UnlockAllChapters() {
    lastUnlockedChapter = kChapterOfUnlockAll;
    lastUnlockedEpicChapter = kChapterOfUnlockAll;
    playerLevel.Reset();
}

bool ProgressionData::IsFeatureLocked(FeatureType feature) const {
    return lastUnlockedChapter < AppData::Instance()->GetFeatureRequiredChapterByType(feature);
}

} // namespace data
