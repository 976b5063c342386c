#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {

/// Unlocks chapters one after another, separately on the normal and the epic track. The progress itself is in the
/// profile.
class ProgressionSystem : public SceneSingleton<ProgressionSystem> {
public:
    /// Set by the first win of the first chapter; whoever shows the rate-us popup clears it.
    bool mustShowRateUS = false;

    /// On the track of the current game mode.
    static int GetLastUnlockedChapter();
    static int GetLastEpicUnlockedChapter();
    /// Makes a track's last unlocked chapter the current one. A finished track points past the campaign, and gets its
    /// last chapter.
    static void MoveToFrontier(int lastUnlockedChapter);
    static void ResetData();
    static void UnlockEverything();

    /// Unlocks the next chapter if the one just won was the last unlocked one, and saves.
    void Levelup(int currentChapterIndex);
};

} // namespace data
