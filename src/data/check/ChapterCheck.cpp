#include "data/check/DesignCheck.h"

#include "data/design/DesignData.h"
#include "data/design/FindBy.h"
#include "data/design/battle/DrawConfig.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/rewards/MileStoneRewardData.h"
#include "data/enums/CurrencyType.h"

#include <algorithm>

namespace data {

namespace {

constexpr float kFogReach = 10;
constexpr int kLargestId = 999;
constexpr int kTutorialSeason = -1;

bool NamesItsItem(const MileStoneRewardData& row) {
    switch (row.category) {
    case MilestoneCategory::Currency:
        return ParseEnum<CurrencyType>(row.item) && ParseEnum<RewardType>(row.item);
    case MilestoneCategory::Turret:
    case MilestoneCategory::Blueprint:
        return ParseEnum<TurretType>(row.item).has_value();
    case MilestoneCategory::Ability:
    case MilestoneCategory::Greenprint:
        return ParseEnum<AbilityType>(row.item).has_value();
    case MilestoneCategory::Joker:
        return row.jokerKind != JokerKind::None;
    default:
        return false;
    }
}

/// Only cards of the low ranks are merged with jokers.
bool IsOfUse(const MileStoneRewardData& row) {
    const bool isCardJoker = row.jokerKind == JokerKind::TurretCard || row.jokerKind == JokerKind::AbilityCard;
    return !isCardJoker || CardProgressionRules::GetMaximumCardJokers(row.rarityType) > 0;
}

class ChapterCheck {
public:
    ChapterCheck(const DesignData& design, const Asset<ChapterConfig>& chapter, DesignProblems& problems)
        : design(design),
          chapter(*chapter),
          file(chapter.Path().substr(chapter.Path().find('/') + 1)),
          problems(problems) {}

    void Run(int season) {
        Require(chapter.id >= 1 && chapter.id <= kLargestId, "the id must be from 1 to 999");
        Require(chapter.season == season, fmt::format("the season must be {}", season));
        Require(static_cast<bool>(chapter.chapterThemeConfig), "there is no theme");
        Require(std::ssize(chapter.layoutConfig.levelLayouts) >= (season == kTutorialSeason ? 1 : 2),
                "there are too few layouts");
        for (const LevelLayout& layout : chapter.layoutConfig.levelLayouts)
            CheckLayout(layout);
        Require(chapter.waveConfig.WaveCount() > 0, "there is no wave");
        for (int wave = 0; wave < chapter.waveConfig.WaveCount(); ++wave)
            CheckWave(wave);
        CheckRewards();
        CheckMilestones();
    }

    void Require(bool holds, std::string message) {
        if (!holds) problems.push_back({file, std::move(message)});
    }

private:
    void CheckLayout(const LevelLayout& layout) {
        const auto inReach = [](Vec3 tile) { return std::abs(tile.x) <= kFogReach && std::abs(tile.z) <= kFogReach; };
        const int pathCount = chapter.layoutConfig.levelLayouts.front().PathCount();
        Require(layout.PathCount() == pathCount, layout.name + " has another number of paths than the first layout");
        Require(!layout.miscObjects.empty(), layout.name + " has no obstacle");
        Require(layout.roadObjects.size() >= 2, layout.name + " needs two roads on path 1");
        Require(std::ranges::all_of(layout.tilesPosition, inReach), layout.name + " reaches beyond the fog");
        for (const MiscObject& obstacle : layout.miscObjects) {
            Require(!chapter.chapterThemeConfig ||
                        chapter.chapterThemeConfig->miscTemplates.contains(obstacle.obstacleType),
                    layout.name + " has an obstacle that the theme lacks");
        }
    }

    void CheckWave(int index) {
        const WaveData& wave = chapter.waveConfig.waveEnemyDatas[static_cast<size_t>(index)];
        Require(wave.TotalEnemyCount() > 0, fmt::format("wave {} is empty", index + 1));
        if (const auto problem = FindWaveProblem(wave, chapter, design)) {
            Require(false, fmt::format("wave {}: {}", index + 1, *problem));
        }
        const std::vector<BossLevelData> bossRows = design.bossLevelResources->RowsOf(chapter.season + 1);
        Require(
            wave.waveBossDatas.empty() || FindBy(bossRows, &BossLevelData::Wave, index),
            fmt::format("wave {} has no boss row with Chapter {} and Wave {}", index + 1, chapter.season + 1, index));
    }

    void CheckRewards() {
        if (chapter.chapterRewards.size() <= ChapterConfig::kBattleRewardList)
            return Require(false, "there must be two reward lists");
        const std::vector<Reward>& rewards = chapter.chapterRewards[ChapterConfig::kBattleRewardList].chapterRewards;
        Require(std::ranges::count(rewards, RewardType::Coin, &Reward::rewardType) == 1,
                "the second reward list must have one Coin entry");
        for (const Reward& reward : rewards) {
            Require(reward.rewardType != RewardType::Turret || CardTypeOf<TurretType>(reward),
                    "a Turret reward names no tower");
            Require(reward.rewardType != RewardType::Ability || CardTypeOf<AbilityType>(reward),
                    "an Ability reward names no ability");
        }
    }

    void CheckMilestones() {
        for (const auto& row : design.mileStoneRewardDataRepository->GetRelatedChapterRewards(chapter.season)) {
            Require(row.wave >= 0 && row.wave <= chapter.waveConfig.WaveCount(),
                    fmt::format("rewards/Milestones pays for wave {}, which does not exist", row.wave));
            Require(NamesItsItem(row), fmt::format("the milestone of wave {} names no reward", row.wave));
            Require(IsOfUse(row), fmt::format("the joker of wave {} fits no merge", row.wave));
        }
    }

    const DesignData& design;
    const ChapterConfig& chapter;
    std::string file;
    DesignProblems& problems;
};

} // namespace

void CheckChapters(const DesignData& design, DesignProblems& problems) {
    const GameLevelResources& campaign = *design.gameLevelResources;
    const int chapterCount = static_cast<int>(campaign.chapterConfig.size());
    if (!campaign.tutorialChapter || chapterCount == 0 || campaign.maxChapterCount != chapterCount - 1) {
        problems.push_back({"chapters/Campaign",
                            "there must be a tutorial and chapters, and maxChapterCount must be the last one's index"});
    }
    if (campaign.tutorialChapter) ChapterCheck(design, campaign.tutorialChapter, problems).Run(kTutorialSeason);

    std::set<int> ids;
    int season = 0;
    for (const Asset<ChapterConfig>& chapter : campaign.chapterConfig) {
        ChapterCheck check(design, chapter, problems);
        check.Run(season++);
        check.Require(ids.insert(chapter->id).second, "another chapter has this id");
        check.Require(season <= std::ssize(design.drawChapterStaticData->drawDataPerChapter),
                      "battle/CardDraw has no row for it");
    }
}

} // namespace data
