#pragma once

#include "data/design/rewards/SeasonPassRewardCatalogSO.h"
#include "data/records/SeasonPassProfileState.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

struct SeasonPassRewardSlot {
    std::string rewardId;
    int amount = 1;
    FIELDS(rewardId, amount)
};

struct SeasonPassLevelConfig {
    int level = 0;
    std::optional<SeasonPassRewardSlot> freeReward;
    std::optional<SeasonPassRewardSlot> epicReward;
    std::optional<SeasonPassRewardSlot> legendaryReward;
    FIELDS(level, freeReward, epicReward, legendaryReward)

    /// Null for an empty cell. Throws `std::out_of_range` for a value that is no track.
    const SeasonPassRewardSlot* GetReward(SeasonPassTrack track) const;
};

/// The store offer of a paid track.
struct SeasonPassOfferConfig {
    std::string productId;
    bool showDiscount = true;
    int discountPercent = 0;
    std::string fallbackPrice = "$9.99";
    std::string originalPrice = "$49.95";
    std::string perkText = "Chest Queue";
    FIELDS(productId, showDiscount, discountPercent, fallbackPrice, originalPrice, perkText)

    int DiscountPercent() const { return std::clamp(discountPercent, 0, 99); }
};

/// The bonus for score beyond the last level.
struct SeasonPassExtraRewardConfig {
    bool enabled = true;
    std::string rewardId = "silver_chest";
    int amount = 1;
    int scorePerReward = 100;
    int maximumRewards = 20;
    FIELDS(enabled, rewardId, amount, scorePerReward, maximumRewards)

    int Amount() const { return std::max(amount, 1); }
    int ScorePerReward() const { return std::max(scorePerReward, 1); }
    int MaximumRewards() const { return std::max(maximumRewards, 1); }
};

/// The season pass: its levels, their rewards and its offers.
struct SeasonPassConfigSO {
    // Where the designers keep the level table; only the import reads these.
    std::string googleSheetUrl;
    std::string googleSheetFileName = "SeasonPass.ods";
    std::string rewardsSheetName = "Rewards";

    int seasonNumber = 1;
    std::string seasonTitle = "Season Pass";
    Sprite headerArtwork;
    int unlockAfterCompletedChapter = 2;
    int maximumLevel = 30;
    int earlyLevelEnd = 8;
    int earlyScorePerLevel = 50;
    int lateScorePerLevel = 100;
    float gemsPerMissingScore = 0.625f;
    int minimumPositiveGemCost = 1;
    SeasonPassOfferConfig epicOffer{"season_pass_epic", true, 80};
    SeasonPassOfferConfig legendaryOffer{"season_pass_legendary", true, 90, "$19.99", "$199.90"};
    SeasonPassExtraRewardConfig extraReward;
    SeasonPassRewardCatalogSO rewardCatalog;
    std::vector<SeasonPassLevelConfig> levels;
    FIELDS(googleSheetUrl, googleSheetFileName, rewardsSheetName, seasonNumber, seasonTitle, headerArtwork,
           unlockAfterCompletedChapter, maximumLevel, earlyLevelEnd, earlyScorePerLevel, lateScorePerLevel,
           gemsPerMissingScore, minimumPositiveGemCost, epicOffer, legendaryOffer, extraReward, rewardCatalog, levels)

    /// What that level alone costs, and what all levels up to it cost together.
    int GetScoreRequiredForLevel(int targetLevel) const;
    int GetCumulativeScoreRequired(int reachedLevel) const;
    int GetReachedLevel(int totalScore) const;
    int GetScoreIntoNextLevel(int totalScore) const;
    int GetEarnedExtraRewardCount(int totalScore) const;
    int CalculateGemCost(int missingScore) const;

    /// Both are null for what the table lacks.
    const SeasonPassLevelConfig* GetLevelConfig(int level) const;
    const SeasonPassRewardSlot* GetReward(int level, SeasonPassTrack track) const;
    const SeasonPassOfferConfig& GetOffer(SeasonPassTrack track) const;

    // For authoring: each gives its problems as sentences, and none for valid data.
    std::vector<std::string> GetImportPrerequisiteErrors() const;
    std::vector<std::string> GetValidationErrorsFor(const std::vector<SeasonPassLevelConfig>& candidateLevels) const;
    std::vector<std::string> GetValidationErrors() const { return GetValidationErrorsFor(levels); }
};

} // namespace data
