#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Prelude.h"

namespace data {

ENUM(SeasonPassTrack, Free = 0, Epic = 1, Legendary = 2)

struct SeasonPassRewardRecord {
    std::string rewardId;
    int amount = 0;

    /// The one spelling of a reward id: trimmed, in lower case, with "_" for every space and "-".
    static std::string NormalizeId(std::string_view id);

    SeasonPassRewardRecord() = default;
    SeasonPassRewardRecord(std::string_view rewardId, int amount);

    FIELDS(rewardId, amount)
};

/// The player's progress in the running season.
struct SeasonPassProfileState {
    std::optional<std::string> seasonKey;
    int totalScore = 0;
    bool epicPassOwned = false;
    bool legendaryPassOwned = false;
    std::vector<int> claimedFreeLevels;
    std::vector<int> claimedEpicLevels;
    std::vector<int> claimedLegendaryLevels;
    int claimedExtraRewards = 0;
    bool seasonStartPopupSeen = false;
    std::vector<SeasonPassRewardRecord> deferredSeasonEndRewards;
    std::vector<SeasonPassRewardRecord> pendingSeasonEndSummary;
    /// Seasons that a date without a server's word has ended. Each comes back if its month is not over after all.
    std::vector<SeasonPassProfileState> endedSeasons;
    /// Passes that were bought while no server had told the date. They also hold for the season that it names first.
    std::vector<SeasonPassTrack> undatedPasses;

    static SeasonPassProfileState Create(std::string seasonKey);

    bool IsTrackOwned(SeasonPassTrack track) const;
    void ActivateTrack(SeasonPassTrack track);
    /// Throws `std::out_of_range` for a value that is no track.
    const std::vector<int>& GetClaimedLevels(SeasonPassTrack track) const;
    bool IsClaimed(SeasonPassTrack track, int level) const;
    void MarkClaimed(SeasonPassTrack track, int level);

    FIELDS(seasonKey, totalScore, epicPassOwned, legendaryPassOwned, claimedFreeLevels, claimedEpicLevels,
           claimedLegendaryLevels, claimedExtraRewards, seasonStartPopupSeen, deferredSeasonEndRewards,
           pendingSeasonEndSummary, endedSeasons, undatedPasses)
};

} // namespace data
