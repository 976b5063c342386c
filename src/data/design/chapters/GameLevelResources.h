#pragma once

#include "data/design/chapters/ChapterConfig.h"
#include "foundation/Prelude.h"

namespace data {

struct DesignData;

/// The campaign: all chapters in play order, and the tutorial's.
struct GameLevelResources {
    float interval = 0.0f;
    /// The highest chapter index that can be selected.
    int maxChapterCount = 24;
    Asset<ChapterConfig> tutorialChapter;
    std::vector<Asset<ChapterConfig>> chapterConfig;
    FIELDS(interval, maxChapterCount, tutorialChapter, chapterConfig)

    /// The chapter for a stored chapter number, which may lie outside the list.
    const ChapterConfig& ChapterAt(int chapter) const;
    /// Replaces single waves in memory. An override that the battle could not play is logged and skipped.
    void ApplyWaveOverrides(const std::vector<OverrideWaveConfig>& overrides, const DesignData& design);
};

/// Why the chapter's battle could not spawn this wave, or nothing when it can.
std::optional<std::string> FindWaveProblem(const WaveData& wave, const ChapterConfig& chapter,
                                           const DesignData& design);

} // namespace data
