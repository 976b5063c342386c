#pragma once

#include "data/design/chapters/ChapterThemeConfig.h"
#include "data/design/chapters/LevelLayout.h"
#include "data/design/chapters/WaveConfig.h"
#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace data {

ENUM(ChapterDifficultyType, None = 0, Easy = 1, Medium = 2, Hard = 3, VeryHard = 4)

/// One chapter: its boards, waves, rewards and look.
struct ChapterConfig {
    /// The battle end pays from this entry of `chapterRewards`.
    static constexpr size_t kBattleRewardList = 1;

    int id = 0;
    /// A text key.
    std::string levelName;
    /// The chapter's index; -1 for the tutorial.
    int season = 0;
    std::string description;
    Sprite icon;
    LayoutConfig layoutConfig;
    WaveConfig waveConfig;
    std::vector<ChapterReward> chapterRewards;
    ChapterDifficultyType chapterDifficulty = ChapterDifficultyType::None;
    Asset<ChapterThemeConfig> chapterThemeConfig;
    Sprite mileStoneBackground;
    bool isComingSoon = false;
    FIELDS(id, levelName, season, description, icon, layoutConfig, waveConfig, chapterRewards, chapterDifficulty,
           chapterThemeConfig, mileStoneBackground, isComingSoon)

    const LevelLayout& RandomLayout() const;
    const LevelLayout& GetLayoutByIndex(int index) const;
    /// The localized name without its "3." prefix.
    std::string GetChapterDisplayName() const;
};

/// A chapter's localized title without what stands before its first dot.
std::string StripChapterNumber(std::string_view title);

} // namespace data
