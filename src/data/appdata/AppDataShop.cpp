/*
 * Answers the shop's questions from the design tables and the current profile: which products
 * exist, and which gem, coin, chest or roulette offers are open. The queries only read the save;
 * counting claims down and starting cooldowns is left to others. The gem, coin and roulette checks
 * all require an unlocked shop, which the player's progression decides.
 */
#include "data/AppData.h"

#include "data/CurrentSave.h"
#include "data/design/shop/ShopResources.h"
#include "foundation/time/TrustedClock.h"

namespace data {

namespace {

// The day's claim counters run down: the first claim is free, the others cost an ad.
constexpr int kFreeGemClaim = 3;
constexpr int kFreeCoinClaim = 2;

// For gems, a count of 3 is the free claim, 2 and 1 are ad claims, and 0 means that the day's
// claims are used up.
bool IsAdClaim(int claimsLeft) {
    return claimsLeft == 1 || claimsLeft == 2;
}

bool HasEnded(DateTime cooldownEnd) {
    return !TrustedClock::IsInCooldown(cooldownEnd);
}

} // namespace

// Lists the gem section only, and is empty when there is no such section. Elements without a SKU
// are skipped, so positions do not match those in the section.
std::vector<std::string> AppData::GetProductSKUs() const {
    std::vector<std::string> skus;
    const ShopConfig* gems = FindBy(shopResources->shopConfigs, &ShopConfig::sectionType, SectionType::Gem);
    if (!gems) return skus;
    for (const ShopElement& element : gems->shopElements) {
        if (!element.sku.empty()) skus.push_back(element.sku);
    }
    return skus;
}

// Searches every section, not just gems, and returns the first match in table order. The result is
// null for an unknown SKU.
const ShopElement* AppData::GetShopElementBySKU(std::string_view sku) const {
    for (const ShopConfig& config : shopResources->shopConfigs) {
        if (const ShopElement* element = FindBy(config.shopElements, &ShopElement::sku, sku)) return element;
    }
    return nullptr;
}

int AppData::GetGemCostForCoinPurchase(int coinCost) {
    return DataHub::GetGemCostForCoinPurchase(coinCost);
}

bool AppData::IsShopLock() const {
    return CurrentProgression().IsFeatureLocked(FeatureType::ShopTab);
}

bool AppData::IsFreeGemAvailable() const {
    return IsGemAvailable() && CurrentProfile().DailyGemClaimCount == kFreeGemClaim;
}

bool AppData::IsFreeCoinAvailable() const {
    return IsCoinAvailable() && CurrentProfile().DailyCoinClaimCount == kFreeCoinClaim;
}

bool AppData::IsGemWithAdAvailable() const {
    return !IsShopLock() && IsAdClaim(CurrentProfile().DailyGemClaimCount);
}

bool AppData::IsCoinWithAdAvailable() const {
    return !IsShopLock() && IsAdClaim(CurrentProfile().DailyCoinClaimCount);
}

// Requires an open shop, a claim left and an ended cooldown. IsFreeGemAvailable builds on this and
// adds the exact count.
bool AppData::IsGemAvailable() const {
    const UserProfile& profile = CurrentProfile();
    return !IsShopLock() && profile.DailyGemClaimCount >= 1 && HasEnded(profile.DailyGemCooldownEnd);
}

bool AppData::IsCoinAvailable() const {
    const UserProfile& profile = CurrentProfile();
    return !IsShopLock() && profile.DailyCoinClaimCount >= 1 && HasEnded(profile.DailyCoinCooldownEnd);
}

bool AppData::IsAdForChestReady() const {
    const UserProfile& profile = CurrentProfile();
    return profile.isAdForStandardChestInShopActive || profile.isAdForOpalChestInShopActive;
}

// The roulette has no claim counter here; the lock and the cooldown alone decide.
bool AppData::IsRouletteAdAvailable() const {
    return !IsShopLock() && HasEnded(CurrentProfile().EndlessRouletteAdCooldownEnd);
}

} // namespace data
