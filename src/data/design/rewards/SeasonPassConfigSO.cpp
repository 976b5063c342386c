/*
 * Does the score arithmetic of the season pass, and looks up and checks its level table.
 * GetCumulativeScoreRequired is the base on which the reached level, the progress towards the next
 * one and the extra rewards rest, so a change there moves them together. The arithmetic clamps
 * negative scores and prices, while the authoring checks report bad settings as sentences. Those
 * checks build on each other: the prerequisites cover settings, offers and catalog, and the level
 * rows come on top.
 */
#include "data/design/rewards/SeasonPassConfigSO.h"

#include "data/design/FindBy.h"
#include "engine/core/Strings.h"
#include "foundation/math/Saturating.h"
#include <cmath>

namespace data {

namespace {

using Errors = std::vector<std::string>;

void CheckOffers(const SeasonPassConfigSO& config, Errors& errors) {
    for (const SeasonPassTrack track : {SeasonPassTrack::Epic, SeasonPassTrack::Legendary}) {
        if (Trim(config.GetOffer(track).productId).empty())
            errors.push_back(fmt::format("{} pass must have its own product ID.", track));
    }
    const std::string_view epicId = Trim(config.epicOffer.productId);
    // Compared without regard to case or outer spaces. Two blank ids are not reported here,
    // because the loop above has already named both.
    if (!epicId.empty() && EqualsIgnoreCase(epicId, Trim(config.legendaryOffer.productId)))
        errors.push_back("Epic and Legendary passes must use different product IDs.");
}

void CheckSlot(const SeasonPassRewardCatalogSO& catalog, const SeasonPassLevelConfig& row, SeasonPassTrack track,
               Errors& errors) {
    const std::string cell = fmt::format("Level {} {} reward", row.level, track);
    const SeasonPassRewardSlot* slot = row.GetReward(track);
    // Without a slot there is nothing further to check; a present slot can report both a bad
    // amount and an unknown id.
    if (!slot) return errors.push_back(cell + " is missing.");
    if (slot->amount < 1) errors.push_back(cell + " amount must be greater than zero.");
    if (!catalog.TryResolve(slot->rewardId))
        errors.push_back(fmt::format("{} ID '{}' is missing from the catalog.", cell, slot->rewardId));
}

const SeasonPassRewardSlot* OrNull(const std::optional<SeasonPassRewardSlot>& slot) {
    return slot ? &*slot : nullptr;
}

} // namespace

const SeasonPassRewardSlot* SeasonPassLevelConfig::GetReward(SeasonPassTrack track) const {
    switch (track) {
    case SeasonPassTrack::Free:
        return OrNull(freeReward);
    case SeasonPassTrack::Epic:
        return OrNull(epicReward);
    case SeasonPassTrack::Legendary:
        return OrNull(legendaryReward);
    }
    // Reached when the value is none of the three tracks, for example after a cast from a bad
    // number.
    throw std::out_of_range("track");
}

// Levels up to and including earlyLevelEnd cost the early price. The same boundary is used in
// GetCumulativeScoreRequired, and the two must stay in step.
int SeasonPassConfigSO::GetScoreRequiredForLevel(int targetLevel) const {
    if (targetLevel < 1) return 0;
    return std::max(targetLevel > earlyLevelEnd ? lateScorePerLevel : earlyScorePerLevel, 0);
}

int SeasonPassConfigSO::GetCumulativeScoreRequired(int reachedLevel) const {
    if (reachedLevel < 1) return 0;
    // Limited to reachedLevel, so levels not yet reached are not counted. With the default
    // settings, level 10 needs 8 * 50 + 2 * 100 = 600; level 5 needs 5 * 50 = 250.
    const int64_t early = std::clamp(earlyLevelEnd, 0, reachedLevel);
    const int64_t late = reachedLevel - early;
    return ClampToInt(early * std::max(earlyScorePerLevel, 0) + late * std::max(lateScorePerLevel, 0));
}

int SeasonPassConfigSO::GetReachedLevel(int totalScore) const {
    // Searches from the top, so when levels cost nothing the highest affordable one wins. With the
    // defaults, a score of 650 gives level 10, since level 11 needs 700.
    for (int level = maximumLevel; level >= 1; --level) {
        if (GetCumulativeScoreRequired(level) <= std::max(totalScore, 0)) return level;
    }
    return 0;
}

int SeasonPassConfigSO::GetScoreIntoNextLevel(int totalScore) const {
    // With the defaults, a score of 650 leaves 650 - 600 = 50. At the last level the result keeps
    // growing, as no further level absorbs the score.
    return std::max(totalScore, 0) - GetCumulativeScoreRequired(GetReachedLevel(totalScore));
}

int SeasonPassConfigSO::GetEarnedExtraRewardCount(int totalScore) const {
    if (!extraReward.enabled) return 0;
    // With the defaults, the last level needs 400 + 22 * 100 = 2600, so a score of 2850 is 250
    // beyond it and earns 2 rewards at 100 each.
    const int beyond = std::max(std::max(totalScore, 0) - GetCumulativeScoreRequired(maximumLevel), 0);
    return std::min(beyond / extraReward.ScorePerReward(), extraReward.MaximumRewards());
}

int SeasonPassConfigSO::CalculateGemCost(int missingScore) const {
    if (missingScore < 1) return 0;
    // Rounds down: at 0.625 gems per point, 100 missing points cost 62. One point would round to
    // 0, which the minimum below raises to 1.
    const float cost = std::floor(std::max(gemsPerMissingScore, 0.0f) * static_cast<float>(missingScore));
    return std::max(ClampToInt(static_cast<int64_t>(cost)), minimumPositiveGemCost);
}

const SeasonPassLevelConfig* SeasonPassConfigSO::GetLevelConfig(int level) const {
    if (level < 1) return nullptr;
    // In a sequential table, level n stands at index n - 1. The search below covers tables with
    // gaps or another order.
    if (level <= std::ssize(levels) && levels[level - 1].level == level) return &levels[level - 1];
    return FindBy(levels, &SeasonPassLevelConfig::level, level);
}

const SeasonPassRewardSlot* SeasonPassConfigSO::GetReward(int level, SeasonPassTrack track) const {
    const SeasonPassLevelConfig* row = GetLevelConfig(level);
    return row ? row->GetReward(track) : nullptr;
}

const SeasonPassOfferConfig& SeasonPassConfigSO::GetOffer(SeasonPassTrack track) const {
    // Any track other than Epic gets the legendary offer, Free included, so callers should ask for
    // paid tracks.
    return track == SeasonPassTrack::Epic ? epicOffer : legendaryOffer;
}

// Needs no level rows, so the settings can be checked before a table is there.
Errors SeasonPassConfigSO::GetImportPrerequisiteErrors() const {
    Errors errors;
    if (maximumLevel < 1) errors.push_back("Maximum level must be greater than zero.");
    if (earlyLevelEnd < 1 || earlyLevelEnd > maximumLevel)
        errors.push_back("Early level end must be between 1 and Maximum Level.");
    if (earlyScorePerLevel < 1) errors.push_back("Early score per level must be greater than zero.");
    if (lateScorePerLevel < 1) errors.push_back("Late score per level must be greater than zero.");
    if (gemsPerMissingScore <= 0) errors.push_back("Gems per missing score must be greater than zero.");
    CheckOffers(*this, errors);
    std::ranges::move(rewardCatalog.GetValidationErrors(), std::back_inserter(errors));
    if (extraReward.enabled && !rewardCatalog.TryResolve(extraReward.rewardId))
        errors.push_back(
            fmt::format("Post-level-cap reward ID '{}' is missing from the catalog.", extraReward.rewardId));
    return errors;
}

Errors SeasonPassConfigSO::GetValidationErrorsFor(const std::vector<SeasonPassLevelConfig>& candidateLevels) const {
    Errors errors = GetImportPrerequisiteErrors();
    if (std::ssize(candidateLevels) != maximumLevel)
        errors.push_back(
            fmt::format("Expected exactly {} reward rows, but found {}.", maximumLevel, candidateLevels.size()));
    // Counts rows from 1 whatever their level says, so a single wrong number yields one message
    // instead of shifting the rows after it.
    int position = 0;
    for (const SeasonPassLevelConfig& row : candidateLevels) {
        if (row.level != ++position)
            errors.push_back(
                fmt::format("Reward rows must be sequential. Expected level {}, but found {}.", position, row.level));
        for (const SeasonPassTrack track : EnumValues<SeasonPassTrack>())
            CheckSlot(rewardCatalog, row, track, errors);
    }
    return errors;
}

} // namespace data
