#pragma once

#include "data/records/ChestRecords.h"
#include "data/rewards/DataRewardResult.h"
#include "data/rewards/RewardItemDTO.h"

namespace data {
struct ChestData;
}

namespace economy {

/// The one place that decides what a chest holds. It grants into the profile in memory; its callers show the result
/// and save. Preview and opening roll apart: their counts agree, the cards that get the prints need not.
class ChestRewardHelper {
public:
    static int CalculateCoinCount(const ChestData& chestData, int chapterIndex, float ratio);
    static int CalculateBlueprintCount(const ChestData& chestData, int chapterIndex, float ratio);
    static int CalculateGreenprintCount(const ChestData& chestData, int chapterIndex, float ratio);

    /// Three draws, with repeats, from the types that the player owns: the cards that a chest's prints go to.
    static std::vector<TurretType> DetermineBlueprints();
    static std::vector<AbilityType> DetermineGreenBlueprints();

    /// Both wait a frame first, and give nothing for a chest type without a definition. The preview grants nothing.
    static Task<std::optional<DataRewardResult>> GetChestRewardResult(ActiveChest activeChest);
    static Task<std::optional<DataRewardResult>> ReceiveChestReward(ActiveChest activeChest);

    /// The display items of any result.
    static ChestRewardDTO GetChestRewardData(const DataRewardResult& result);
    /// Grants authored contents and reports what that gave. Cards are always Common; prints go to drawn cards.
    static DataRewardResult RecievePredefinedRewards(const DataRewardResult& rewardsData);

    /// The indexes are distinct only when repeats are not allowed and the range is larger than the request.
    static std::vector<int> SelectRandomIndexesFromRange(int rangeSize, int requestedSize, bool allowRepeatedIndex);
};

} // namespace economy
