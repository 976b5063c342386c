/*
 * Joins three sources on each call: the active campaigns, the shop's design data and the purchases
 * in the current save. A campaign's SKUs first lose blanks and bought entries; then they become
 * either open offer packs, for panels, popups and the splash, or section items for the shop.
 * Nothing is cached here, so a purchase or a campaign change shows up in the next call. The order
 * of campaigns, and of SKUs within each, carries through to the results.
 */
#include "data/liveops/OfferResolver.h"

#include "data/CurrentSave.h"
#include "data/liveops/LiveOpsCampaignService.h"
#include "data/liveops/ShopLookup.h"

#include <algorithm>

namespace data::OfferResolver {
namespace {

using LiveOpsCampaignService::GetActiveCampaignsForPlacement;

const ShopResources& Shop() {
    return ShopLookup::Current();
}

// Without a hub or an account nothing counts as bought, so offers stay listed.
bool IsPurchased(const std::string& sku) {
    const DataHub* hub = FindHub();
    return hub && hub->userAccount && std::ranges::count(hub->userAccount->boughtChapterPacks, sku) > 0;
}

// Only Halloween packs can be locked. They need both the chapter and the running feature: with
// lastUnlockedChapter at 2 the pack stays locked even while the feature is active.
bool IsOfferUnlocked(const OfferPack& pack) {
    if (pack.eventType != EventType::Halloween) return true;
    const DataHub* hub = FindHub();
    // A missing save means locked. These checks must come before CurrentProgression() is called.
    if (!hub || !hub->userProfile || !hub->userProfile->progressionData) return false;
    return CurrentProgression().lastUnlockedChapter >= ChapterNeedForLuckySpin &&
           LiveOpsCampaignService::IsFeatureActive(LiveOpsFeatureKeys::LuckySpin);
}

std::vector<std::string> UnboughtSkus(const LiveOpsCampaignConfig& campaign) {
    std::vector<std::string> skus = campaign.offerSkus;
    std::erase_if(skus, [](const std::string& sku) { return sku.empty() || IsPurchased(sku); });
    return skus;
}

// SKUs with no matching offer pack are dropped here without notice. The pointers refer to the
// shop's own packs, so use them at once and don't store them.
std::vector<const OfferPack*> OpenPacks(const LiveOpsCampaignConfig& campaign) {
    std::vector<const OfferPack*> packs;
    for (const std::string& sku : UnboughtSkus(campaign)) {
        const OfferPack* pack = Shop().offerPackResources.FindOfferPack(sku);
        if (pack && IsOfferUnlocked(*pack)) packs.push_back(pack);
    }
    return packs;
}

// AddSku merges the campaigns: a SKU that two of them offer appears once, at the place of the
// first.
std::vector<std::string> ResolveOfferPackSkus(LiveOpsOfferPlacement placement) {
    std::vector<std::string> skus;
    for (const LiveOpsCampaignConfig& campaign : GetActiveCampaignsForPlacement(placement)) {
        for (const OfferPack* pack : OpenPacks(campaign))
            ShopLookup::AddSku(skus, pack->sku);
    }
    return skus;
}

/// Empty when all are bought.
std::string GetFirstUnpurchasedStarterOffer() {
    const std::vector<std::string> starters = GetUnboughtStarterOffers();
    return starters.empty() ? std::string() : starters.front();
}

// The second price is never below the first. With a Current_Cost of 5 and an Original_Cost of 0
// both prices are 5; with an Original_Cost of 10 they are 5 and 10.
SectionItem CreateSectionItem(const OfferPack& pack) {
    return {.sku = pack.sku,
            .skuType = SkuEnumType::offer_pack,
            .itemName = pack.pack_name,
            .prices = {{.priceType = PriceType::USD, .cost = pack.Current_Cost},
                       {.priceType = PriceType::USD, .cost = std::max(pack.Original_Cost, pack.Current_Cost)}},
            .Rewards = pack.items};
}

const SectionItem* FindEventSectionItem(const std::string& sku) {
    const ShopSection* section = ShopLookup::FindEventSectionForSku(Shop(), sku);
    return section ? FindBy(section->SectionItems, &SectionItem::sku, sku) : nullptr;
}

std::vector<SectionItem> ResolveShopItems(const LiveOpsCampaignConfig& campaign) {
    std::vector<SectionItem> items;
    for (const std::string& sku : UnboughtSkus(campaign)) {
        // A ready-made item in an event section wins over an offer pack with the same SKU. A SKU
        // found in neither place is skipped.
        if (const SectionItem* item = FindEventSectionItem(sku)) {
            items.push_back(*item);
        } else if (const OfferPack* pack = Shop().offerPackResources.FindOfferPack(sku)) {
            items.push_back(CreateSectionItem(*pack));
        }
    }
    return items;
}

bool HasSectionTemplate(SectionTypes type) {
    return FindBy(Shop().shopSectionTemplates, &ShopSectionTemplate::sectionType, type) != nullptr;
}

// The first item that belongs to an event section decides for the whole campaign; later items are
// not looked at. Items built from offer packs may have no such section and are passed over.
SectionTypes ResolveShopSectionType(const LiveOpsCampaignConfig& campaign, const std::vector<SectionItem>& items) {
    const bool hasGeneralTemplate = HasSectionTemplate(SectionTypes::EventOffer);
    for (const SectionItem& item : items) {
        const ShopSection* section = ShopLookup::FindEventSectionForSku(Shop(), item.sku);
        if (!section) continue;
        // The section keeps its type if that type has a template, or if there is no EventOffer
        // template to fall back on. Only a type without a template gives way to EventOffer.
        const bool keepsItsType = HasSectionTemplate(section->SectionType) || !hasGeneralTemplate;
        return keepsItsType ? section->SectionType : SectionTypes::EventOffer;
    }
    // Reached when no item has an event section.
    return hasGeneralTemplate ? SectionTypes::EventOffer : campaign.legacySectionType;
}

} // namespace

std::vector<ShopSection> GetShopEventSections() {
    std::vector<ShopSection> sections;
    for (const LiveOpsCampaignConfig& campaign : GetActiveCampaignsForPlacement(LiveOpsOfferPlacement::ShopSection)) {
        const std::vector<SectionItem> items = ResolveShopItems(campaign);
        // A campaign whose SKUs are all bought or unknown would otherwise leave an empty section.
        if (items.empty()) continue;
        const std::string name = campaign.displayNameKey.empty() ? kEventSectionTitleKey : campaign.displayNameKey;
        sections.push_back({name, ResolveShopSectionType(campaign, items), items});
    }
    return sections;
}

std::vector<std::string> GetBattleSidePanelOfferSkus() {
    return ResolveOfferPackSkus(LiveOpsOfferPlacement::BattleSidePanel);
}

std::vector<std::string> GetUnboughtStarterOffers() {
    // A copy, because the erase below must not touch the shared design data.
    std::vector<std::string> starters = Shop().offerPackResources.offerPacksForPopup;
    std::erase_if(starters, IsPurchased);
    return starters;
}

std::vector<std::string> GetStartupPopupOfferSkus() {
    std::vector<std::string> skus = ResolveOfferPackSkus(LiveOpsOfferPlacement::StartupPopup);
    // AddSku ignores the empty string that stands for no starter left, and a starter that a
    // campaign already offers.
    ShopLookup::AddSku(skus, GetFirstUnpurchasedStarterOffer());
    return skus;
}

std::optional<SplashOffer> TryGetActiveSplashOfferPack() {
    for (const LiveOpsCampaignConfig& campaign : LiveOpsCampaignService::GetActiveCampaigns()) {
        for (const OfferPack* pack : OpenPacks(campaign)) {
            // The first match wins, in campaign order. A campaign that uses the splash qualifies
            // with any open pack, otherwise the pack itself must have one. Both are copied into
            // the result.
            if (campaign.UsesSplash() || pack->hasSplash) return SplashOffer{*pack, campaign};
        }
    }
    return std::nullopt;
}

} // namespace data::OfferResolver
