/*
 * Looks up a store id in the design data and describes what it gives, without giving anything yet.
 * One finder for each kind of product fills a ProductGrant with rewards, a reason and callbacks,
 * and FindProductGrant asks them in turn. The callbacks change the account or profile only when
 * the caller runs them, so looking up a grant has no side effects on the save. They must therefore
 * carry their own copy of the id, which may be gone by then.
 */
#include "economy/grants/ProductGrants.h"

#include "data/AppData.h"
#include "data/cards/decks/DeckRules.h"
#include "data/design/rewards/LuckySpinConfig.h"
#include "data/design/rewards/SeasonPassConfigSO.h"
#include "data/design/shop/ShopResources.h"
#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"
#include "data/store/SubscriptionDates.h"
#include "data/store/SubscriptionManager.h"
#include "economy/grants/MiniMidiMaxiRewardResolver.h"
#include "economy/grants/MiniMidiMaxiStateMachine.h"
#include "foundation/math/Saturating.h"
#include "foundation/time/TrustedClock.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace economy {
namespace {

using MaybeGrant = std::optional<ProductGrant>;

constexpr const char* kDeckSlot = "deck_slot_1";
/// Also the key of the preference that records its purchase.
constexpr const char* kStarterPack = "starter_pack";

const ShopResources& Shop() {
    return *AppData::Instance()->shopResources;
}

RewardItemDTO Picture(const Sprite& icon, const std::string& textKey) {
    return {.icon = icon, .text = textKey, .amount = 1};
}

// Keeps the id once in the list however often the pack is bought. The starter pack is also noted
// in the device preferences, outside the account.
void MarkPackBought(const std::string& sku, UserAccount& account) {
    std::vector<std::string>& bought = account.boughtChapterPacks;
    if (std::ranges::count(bought, sku) == 0) bought.push_back(sku);
    if (sku == kStarterPack) Device().preferences->SetInt(kStarterPack, 1);
}

MaybeGrant FindOfferPack(const std::string& sku) {
    const OfferPack* pack = Shop().offerPackResources.FindOfferPack(sku);
    if (!pack) return std::nullopt;
    // bind_front stores a copy of the id, so the callback outlives the reference passed in.
    return ProductGrant{.rewards = pack->items,
                        .reason = SinkSourceReason::OfferPack,
                        .changeAccount = std::bind_front(MarkPackBought, sku)};
}

MaybeGrant FindGemPack(const std::string& sku) {
    for (const ShopSection& section : Shop().shopElementLists.shopElements) {
        const SectionItem* item = FindBy(section.SectionItems, &SectionItem::sku, sku);
        // An item counts only if it has a price in USD. One that is sold for other currencies
        // alone is passed over, and the search goes on with the next section.
        if (item && FindBy(item->prices, &Price::priceType, PriceType::USD))
            return ProductGrant{.rewards = item->Rewards, .reason = SinkSourceReason::ShopCurrency};
    }
    return std::nullopt;
}

MaybeGrant FindOfferTier(const std::string& sku) {
    const MiniMidiMaxiConfig& offer = Shop().miniMidiMaxiConfig;
    const MiniMidiMaxiTierConfig* tier = FindBy(offer.tiers, &MiniMidiMaxiTierConfig::sku, sku);
    if (!tier) return std::nullopt;
    // The rewards are resolved now, with the coins per hour of this moment, while the offer's
    // cooldown starts only when the callback runs. The id is captured by value, but the offer by
    // reference, so the shop resources must outlive the grant.
    return ProductGrant{.rewards = MiniMidiMaxiRewardResolver::Resolve(offer, tier->id),
                        .reason = SinkSourceReason::MiniMidiMaxi,
                        .changeProfile = [&offer, sku](UserProfile& profile) {
                            MiniMidiMaxiStateMachine::CompletePurchase(profile.miniMidiMaxi, offer, sku,
                                                                       TrustedClock::UtcNow());
                        }};
}

// Counts from the moment it runs. It is kept apart from changeAccount because the ledger runs it a
// second time once a server's date is known, and the claim count must not be reset then.
void StartTerm(const std::string& sku, UserAccount& account) {
    SubscriptionDates::Write(account.endSubscriptionsDate, sku,
                             TrustedClock::UtcNow() + SubscriptionManager::SubscriptionDuration);
}

MaybeGrant FindSubscription(const std::string& sku) {
    const SubscriptionData* subscription = FindBy(Shop().subscriptionData, &SubscriptionData::sku, sku);
    if (!subscription) return std::nullopt;
    // The currency of the start reward counts as earned, so it goes to the profile and not to the
    // account's bought currency.
    return ProductGrant{.rewards = subscription->startReward,
                        .reason = SinkSourceReason::ShopSubscription,
                        .isCurrencyBought = false,
                        .changeAccount = [sku](UserAccount& account) { account.subscriptionClaimCount[sku] = 0; },
                        .startTerm = std::bind_front(StartTerm, sku),
                        .changeItems = {Picture(subscription->headerSprite, subscription->title)}};
}

MaybeGrant FindSeasonPass(const std::string& sku) {
    // The product ids come from the season pass configuration, so each track is asked for its
    // offer. A pass has no rewards of its own: it adds its track to the paid ones, and
    // isForOneSeason keeps a later profile from getting it after that season.
    for (const SeasonPassTrack track : {SeasonPassTrack::Epic, SeasonPassTrack::Legendary}) {
        if (AppData::Instance()->seasonPassConfig->GetOffer(track).productId != sku) continue;
        const bool isEpic = track == SeasonPassTrack::Epic;
        return ProductGrant{.reason = SinkSourceReason::SeasonPass,
                            .changeProfile = [track](UserProfile& profile) { profile.paidPasses.push_back(track); },
                            .isForOneSeason = true,
                            .changeItems = {Picture(Sprite(isEpic ? "seasonpass/epic" : "seasonpass/legendary"),
                                                    isEpic ? "_SEASON_EPIC_PASS" : "_SEASON_LEGENDARY_PASS")}};
    }
    return std::nullopt;
}

MaybeGrant FindTicketPack(const std::string& sku) {
    const LuckySpinShopData* pack = FindBy(LuckySpinConfig::Shipped().luckySpinShopData, &LuckySpinShopData::sku, sku);
    // Cards that are paid for by watching an ad share the list with the sold packs, but are no
    // store products.
    if (!pack || pack->IsAdCard()) return std::nullopt;
    // The purchase counter lies in the profile, so it goes up together with the profile's share of
    // the delivery.
    return ProductGrant{.rewards = pack->rewards,
                        .reason = SinkSourceReason::LuckySpinner,
                        .changeProfile = [sku](UserProfile& profile) { CountUp(profile.luckySpinSkuDailyBuy[sku]); }};
}

MaybeGrant FindDeckSlot(const std::string& sku) {
    // The one product whose id is fixed in code and not read from the design data.
    if (sku != kDeckSlot) return std::nullopt;
    return ProductGrant{.reason = SinkSourceReason::DeckSlot,
                        .changeProfile = UnlockDeckSlot,
                        .changeItems = {Picture(Sprite("icons/lock_open"), "_DECK_UNLOCKED")}};
}

} // namespace

void UnlockDeckSlot(UserProfile& profile) {
    // The cap makes a further unlock harmless: with all slots open the count stays at kDeckCount.
    profile.unlockedDeckSlotCount = std::min(profile.unlockedDeckSlotCount + 1, DeckRules::kDeckCount);
}

MaybeGrant FindProductGrant(const std::string& sku) {
    // The first finder that knows the id wins, so the order decides if two lists hold the same id.
    // Each builds its grant only after a match, and the later ones are then not asked.
    for (const auto find :
         {FindOfferPack, FindGemPack, FindOfferTier, FindSubscription, FindSeasonPass, FindTicketPack, FindDeckSlot}) {
        if (MaybeGrant grant = find(sku)) return grant;
    }
    return std::nullopt;
}

} // namespace economy
