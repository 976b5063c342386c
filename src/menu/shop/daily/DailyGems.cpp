#include "menu/shop/daily/DailyGems.h"

#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "data/store/SubscriptionManager.h"
#include "foundation/time/TimeUtils.h"
#include "online/notifications/LocalNotificationManager.h"

namespace menu::DailyGems {
namespace {

using app::TimeManager;

constexpr int kClaimsPerDay = 3;

void StartGemCoolDownBehindTheScene() {
    const DateTime end = TimeManager::UtcNow().AddHours(kCooldownHours);
    CurrentProfile().DailyGemCooldownEnd = end;
    if (const auto notifications = online::LocalNotificationManager::Instance())
        notifications->ScheduleDailyGemReadyAt(end);
}

} // namespace

DailyGemState Refresh() {
    UserProfile& profile = CurrentProfile();
    if (TimeUtils::HasSurelyPassed(profile.DailyGemCooldownEnd) && profile.DailyGemClaimCount != kClaimsPerDay) {
        profile.DailyGemClaimCount = kClaimsPerDay;
        Hub().SaveProfile();
    }
    return static_cast<DailyGemState>(kClaimsPerDay - std::clamp(profile.DailyGemClaimCount, 0, kClaimsPerDay));
}

TimeSpan CooldownLeft() {
    return CurrentProfile().DailyGemCooldownEnd - TimeManager::UtcNow();
}

void StartWaitBetweenAds() {
    CurrentProfile().TimeBetweenAdCooldownEnd = TimeManager::UtcNow().AddMinutes(kMinutesBetweenAds);
}

TimeSpan WaitBetweenAdsLeft() {
    if (std::ranges::count(SubscriptionManager::ClaimedSubscriptionsType(), SubscriptionType::Gold) > 0) return {};
    return std::max(CurrentProfile().TimeBetweenAdCooldownEnd - TimeManager::UtcNow(), TimeSpan{});
}

bool Claim(DailyGemState claim, int amount) {
    if (claim == DailyGemState::ClaimedAll || Refresh() > claim) return false;
    if (claim == DailyGemState::Free) StartGemCoolDownBehindTheScene();
    Hub().AddCurrency(amount, CurrencyType::Gem, false, SinkSourceReason::DailyShopItem);
    --CurrentProfile().DailyGemClaimCount;
    Hub().SaveProfile();
    return true;
}

} // namespace menu::DailyGems
