/*
 * Pulls back saved times that lie further ahead than they could if they were set right now, as
 * happens when the device's clock was once fast. Heal takes one reading of the time and passes it
 * to a helper for each part of the save. Times are only ever lowered, so running it again does no
 * harm, but the caller must first make sure that TrustedClock is trusted.
 */
#include "boot/SavedTimes.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/shop/ShopResources.h"
#include "data/store/SubscriptionDates.h"
#include "features/rewards/login/LoginCalendar.h"
#include "features/rewards/offline/OfflineEarningManager.h"
#include "foundation/time/TrustedClock.h"
#include "menu/chests/slots/ChestRules.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/chests/ShopChest.h"
#include "menu/shop/currency/DailyCoins.h"
#include "menu/shop/daily/DailyDeals.h"
#include "menu/shop/daily/DailyGems.h"
#include "menu/shop/roulette/RouletteWheel.h"

namespace boot::SavedTimes {
namespace {

/// Far more than any offer's.
constexpr int kLongestOfferRestDays = 60;

// Lowers a time beyond the limit and leaves an earlier one alone. With a limit of 60 days from
// now, a rest ending in 90 days is cut to 60, while one ending in 10 stays.
void Limit(DateTime& saved, DateTime latest) {
    saved = std::min(saved, latest);
}

/// How long the offer runs and rests may be a remote value that has not arrived yet.
void HealOffer(MiniMidiMaxiSaveData& offer, DateTime now) {
    // Must precede the next line, as it needs the original start. First shown in 10 days and
    // expiring in 12, the offer runs 2 days and now expires in 2; with the start limited first,
    // the length would come out as 12.
    Limit(offer.expiresAtUtc, now + (offer.expiresAtUtc - offer.firstShownAtUtc));
    Limit(offer.firstShownAtUtc, now);
    Limit(offer.cooldownUntilUtc, now.AddDays(kLongestOfferRestDays));
}

void HealShop(UserProfile& profile, DateTime now) {
    // A cooldown started this moment would end one full period from now, so no honest end lies
    // later.
    Limit(profile.DailyGemCooldownEnd, now.AddHours(menu::DailyGems::kCooldownHours));
    Limit(profile.TimeBetweenAdCooldownEnd, now.AddMinutes(menu::DailyGems::kMinutesBetweenAds));
    Limit(profile.DailyCoinCooldownEnd, now.AddHours(menu::DailyCoins::kPeriodHours));
    if (auto& deals = profile.lastDailyShopUpdateTime)
        Limit(deals->RefreshTime, now.AddHours(menu::DailyDeals::RefreshIntervalPerHour));
    if (const auto wheel = menu::RouletteWheel::Load())
        Limit(profile.EndlessRouletteAdCooldownEnd, now + wheel->AdCooldown());
    for (const char* sku : {menu::ShopChest::STANDARD_CHEST, menu::ShopChest::OPAL_CHEST}) {
        const SectionItem* item = menu::ShopCatalogue::FindItem(SectionTypes::Gacha, sku);
        // Without the catalogue's item the length of the cooldown is unknown, so the saved end is
        // left alone.
        if (!item) continue;
        const menu::ShopChest chest(*item);
        if (auto& end = chest.CooldownEnd()) Limit(*end, now + chest.AdCooldown());
    }

    HealOffer(profile.miniMidiMaxi, now);
}

void HealRewards(UserProfile& profile, DateTime now) {
    if (auto& stats = profile.dailyRewardStats) {
        Limit(stats->NextDailyRewardTime, features::LoginCalendar::GetNextDayTime(now));
        Limit(stats->NextWeekTime, features::LoginCalendar::GetNextWeekTime(now));
    }
    if (auto& counters = profile.QuestsCollectionData) {
        // These mark when a period began, so unlike the reward times above they may not lie ahead
        // at all.
        Limit(counters->DailySince, now);
        Limit(counters->WeeklySince, now);
    }
    // A full window was paid in advance.
    Limit(profile.LastOfflineEarningTime, now + features::OfflineEarningManager::MaxOfflineDuration());
    Limit(profile.LastQuickEarnResetTime, now);
    Limit(profile.LastSpinTicketResetTime, now);
    Limit(profile.LastDailyDropGemClaimTime, now);
    Limit(profile.LastAdSeenTime, now);
}

void HealChests(const ChestListWrapper& slots, DateTime now) {
    for (const auto& chest : slots.Chests) {
        // Zero stands for no saved time, and must not be turned into one.
        if (chest->ChestSaveTimeBinary == 0) continue;
        // A decoded copy, so the limited value has to be written back.
        DateTime end = chest->ChestSaveTime();
        Limit(end, now + menu::ChestRules::UnlockDuration(chest->ChestType));
        chest->SetChestSaveTime(end);
    }
}

void HealSubscriptions(UserAccount& account, DateTime now) {
    for (const auto& [sku, text] : account.lastClaimDailySubscriptionsDate) {
        const auto claimed = SubscriptionDates::Read(account.lastClaimDailySubscriptionsDate, sku);
        // Dates that cannot be read and claims in the past stay as they are.
        if (claimed && *claimed > now) SubscriptionDates::Write(account.lastClaimDailySubscriptionsDate, sku, now);
    }
}

} // namespace

void Heal() {
    // The clock may become known before a profile is loaded. GameInitializer calls again on
    // OnProfileLoaded, so nothing is lost by leaving here.
    if (!FindHub() || !Hub().userProfile || !AppData::Instance()) return;
    const DateTime now = TrustedClock::UtcNow();
    UserProfile& profile = CurrentProfile();
    HealShop(profile, now);
    HealRewards(profile, now);
    if (profile.chestData) HealChests(*profile.chestData, now);
    HealSubscriptions(CurrentAccount(), now);
}

} // namespace boot::SavedTimes
