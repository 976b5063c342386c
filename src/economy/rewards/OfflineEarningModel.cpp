/*
 * Works out offline rewards from an hourly base rate, a subscription bonus in percent and the
 * minutes away.
 */
#include "economy/rewards/OfflineEarningModel.h"

#include "data/CurrentSave.h"
#include "data/progression/PlayerXpService.h"
#include "data/store/SubscriptionManager.h"
#include "foundation/math/Saturating.h"

namespace economy {
namespace {

constexpr int kCoinsPerChapter = 360;
constexpr int kDarkEssencePerChapter = 6;
constexpr int kPrintsPerHour = 1;
constexpr int kMaxPrints = 3;
constexpr int kMinutesPerHour = 60;

} // namespace

int OfflineEarningModel::GetAmountPerHour() const {
    // Counts as chapter 1 at least, and is 64 bits wide so that the products below cannot overflow
    // before they are clamped. Chapter 5 gives 1800 coins an hour.
    const int64_t chapter = std::max(1, CurrentProgression().lastUnlockedChapter);
    switch (rewardType) {
    case EOfflineEarningReward::Coin:
        return ClampToInt(chapter * kCoinsPerChapter);
    case EOfflineEarningReward::Xp:
        return PlayerXpService::CalculateOfflineXpPerHour();
    case EOfflineEarningReward::DarkEssence:
        return ClampToInt(chapter * kDarkEssencePerChapter);
    case EOfflineEarningReward::Blue:
    case EOfflineEarningReward::Green:
        return kPrintsPerHour;
    }
    return ClampToInt(chapter);
}

int OfflineEarningModel::PrivilegeAmount() const {
    const float share = static_cast<float>(SubscriptionManager::StackedOfflineEarningIncreaseRate()) / 100.0f;
    // At 25 percent, 360 coins bring 90 more, while one print brings 0.25, which rounds to 0.
    return RoundToInt(share * static_cast<float>(GetAmountPerHour()));
}

int OfflineEarningModel::GetTotalEarnedAmount(int totalMinutes) const {
    const int64_t perHour = SaturatingAdd(GetAmountPerHour(), PrivilegeAmount());
    // Multiplying before dividing keeps part hours: 90 minutes at 360 give 540. Fractions are cut,
    // so 50 minutes at one print give 0.
    const int total = ClampToInt(totalMinutes * perHour / kMinutesPerHour);
    const bool isPrint = rewardType == EOfflineEarningReward::Blue || rewardType == EOfflineEarningReward::Green;
    return isPrint ? std::min(total, kMaxPrints) : total;
}

} // namespace economy
