#include "menu/shop/currency/DailyCoins.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/quests/QuestDataCollector.h"
#include "data/quests/QuestDataKeyConstants.h"
#include "data/save/UserProfile.h"
#include "economy/rewards/RewardSystem.h"
#include "foundation/time/TimeUtils.h"

namespace menu::DailyCoins {
namespace {

constexpr int kClaimsPerPeriod = 2;

} // namespace

DailyCoinState Refresh() {
    UserProfile& profile = CurrentProfile();
    if (TimeUtils::HasSurelyPassed(profile.DailyCoinCooldownEnd) && profile.DailyCoinClaimCount != kClaimsPerPeriod) {
        profile.DailyCoinClaimCount = kClaimsPerPeriod;
        Hub().SaveProfile();
    }
    if (profile.DailyCoinClaimCount >= kClaimsPerPeriod) return DailyCoinState::Free;
    return profile.DailyCoinClaimCount == 1 ? DailyCoinState::OneAdLeft : DailyCoinState::ClaimedAllFreeCoins;
}

bool Claim(DailyCoinState claim, const Reward& reward) {
    if (claim == DailyCoinState::ClaimedAllFreeCoins || Refresh() > claim) return false;
    if (claim == DailyCoinState::Free) {
        CurrentProfile().DailyCoinCooldownEnd = app::TimeManager::UtcNow().AddHours(kPeriodHours);
    } else {
        QuestDataCollector::Report(QuestDataType::UserData, QuestDataKeyConstants::CollectAdCoin, 1, false);
    }
    economy::RewardSystem::HandleReward(reward, false, SinkSourceReason::ShopCurrency);
    --CurrentProfile().DailyCoinClaimCount;
    Hub().SaveProfile();
    return true;
}

} // namespace menu::DailyCoins
