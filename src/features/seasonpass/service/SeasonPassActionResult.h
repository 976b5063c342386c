#pragma once

#include "data/records/SeasonPassProfileState.h"
#include "data/rewards/RewardItemDTO.h"

namespace features {

ENUM(SeasonPassFailure, None = 0, NotAvailable = 1, Locked = 2, InvalidAmount = 3, InvalidConfiguration = 4,
     LevelLocked = 5, TrackNotOwned = 6, AlreadyClaimed = 7, NoClaimableRewards = 8, InsufficientGems = 9,
     MaximumLevelReached = 10, RewardGrantFailed = 11, PersistenceFailed = 12)

using SeasonPassRecords = std::vector<SeasonPassRewardRecord>;

/// Adds to the record of the same id, or appends one. An amount below 1 is ignored.
void AddOrAccumulate(SeasonPassRecords& records, const SeasonPassRewardRecord& reward);
/// Takes that much off the record of the same id, and removes the record once nothing is left.
void StrikeOff(SeasonPassRecords& records, const SeasonPassRewardRecord& reward);

/// What one action granted: display items merged by kind, and catalog ids with their amounts.
struct SeasonPassGrantBatch {
    RewardItems rewardItems;
    SeasonPassRecords configuredRewards;
    int PostLevelCapChestCount = 0;

    bool HasRewards() const { return !rewardItems.empty() || !configuredRewards.empty(); }
    void AddRewardItems(const RewardItems& items);
    void AddConfiguredReward(std::string_view rewardId, int amount);
    void AddPostLevelCapChests(int amount);
    void Merge(const SeasonPassGrantBatch& other);
};

/// The answer of every operation of the season pass.
struct SeasonPassActionResult {
    SeasonPassFailure Failure = SeasonPassFailure::None;
    std::string Message;
    /// Charged, or required.
    int GemCost = 0;
    int ScoreAdded = 0;
    SeasonPassGrantBatch GrantedRewards;

    static SeasonPassActionResult Succeeded(SeasonPassGrantBatch grantedRewards, int scoreAdded = 0, int gemCost = 0);
    static SeasonPassActionResult Failed(SeasonPassFailure failure, std::string message, int gemCost = 0,
                                         SeasonPassGrantBatch grantedRewards = {});

    bool Success() const { return Failure == SeasonPassFailure::None; }
    /// The change was made, though its save may still be pending.
    bool TookEffect() const { return Success() || Failure == SeasonPassFailure::PersistenceFailed; }
};

} // namespace features
