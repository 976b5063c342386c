#pragma once

#include "data/enums/ChestType.h"
#include "data/enums/RewardType.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

ENUM(SeasonPassRewardGrantMode, StandardReward = 0, Chest = 1)

/// What one reward id of the season's table stands for.
struct SeasonPassRewardDefinition {
    std::string id;
    SeasonPassRewardGrantMode grantMode = SeasonPassRewardGrantMode::StandardReward;
    RewardType rewardType = RewardType::None;
    ChestType chestType = ChestType::None;
    int typeLimit = 3;
    Sprite iconOverride;
    int presentationPriority = 0;
    std::string designerNote;
    FIELDS(id, grantMode, rewardType, chestType, typeLimit, iconOverride, presentationPriority, designerNote)
};

struct SeasonPassRewardCatalogSO {
    std::vector<SeasonPassRewardDefinition> rewards;
    FIELDS(rewards)
};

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
};

/// The bonus for score beyond the last level.
struct SeasonPassExtraRewardConfig {
    bool enabled = true;
    std::string rewardId = "silver_chest";
    int amount = 1;
    int scorePerReward = 100;
    int maximumRewards = 20;
    FIELDS(enabled, rewardId, amount, scorePerReward, maximumRewards)
};

/// The season pass: its levels, their rewards and its offers.
struct SeasonPassConfigSO {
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
    FIELDS(seasonNumber, seasonTitle, headerArtwork, unlockAfterCompletedChapter, maximumLevel, earlyLevelEnd,
           earlyScorePerLevel, lateScorePerLevel, gemsPerMissingScore, minimumPositiveGemCost, epicOffer,
           legendaryOffer, extraReward, rewardCatalog, levels)
};

} // namespace data
