/*
 * Converts an event in the older form into a campaign that the live-ops code can treat like a
 * remote one. `FromEvent` turns away events that do not count, then branches: a data-driven event
 * is built from the offer packs that share its key, any other from a fixed table of seasons.
 * Either branch chooses offers, title and placements, after which `FromEvent` fills in the times,
 * the version gate and the original event type.
 */
#include "data/liveops/LegacyCampaigns.h"

#include "data/liveops/LiveOpsCampaignService.h"
#include "data/liveops/ShopLookup.h"
#include "engine/core/Strings.h"
#include "foundation/time/UtcInstant.h"

#include <algorithm>

namespace data {
namespace {

using Placement = LiveOpsOfferPlacement;
using Offers = std::vector<const OfferPack*>;

// What sets one seasonal event apart: the shop section it belongs to, its fallback title and its
// rank.
struct Season {
    SectionTypes sectionType;
    const char* titleKey;
    int priority;
};

// Higher priorities sort first, so Black Friday (400) goes ahead of Xmas (300) and Halloween (200)
// when they overlap. Other types share the general event section at 0, the same priority that a
// campaign built from a key keeps.
Season SeasonOf(EventType type) {
    switch (type) {
    case EventType::Halloween:
    case EventType::HalloweenDev:
        return {SectionTypes::EventHalloween, "_TITLE_SHOP_SECTION_HALLOWEEN", 200};
    case EventType::Xmas:
        return {SectionTypes::EventXmas, "_TITLE_SHOP_SECTION_XMAS", 300};
    case EventType::BlackFriday:
        return {SectionTypes::EventBlackFriday, "_TITLE_SHOP_SECTION_BLACK_FRIDAY", 400};
    default:
        return {SectionTypes::EventOffer, kEventSectionTitleKey, 0};
    }
}

void Place(LiveOpsCampaignConfig& campaign, Placement placement) {
    campaign.placements.push_back(LiveOpsPlacementKeys::FromPlacement(placement));
}

// Two passes, so a section name found through any offer beats a pack name, even that of an earlier
// offer. With neither, the event's key itself becomes the title.
std::string TitleOf(const ShopResources& shop, const Offers& offers, const std::string& eventKey) {
    for (const OfferPack* offer : offers) {
        const ShopSection* section = ShopLookup::FindEventSectionForSku(shop, offer->sku);
        if (section && !section->SectionName.empty()) return section->SectionName;
    }
    for (const OfferPack* offer : offers) {
        if (!offer->pack_name.empty()) return offer->pack_name;
    }
    return eventKey;
}

} // namespace

std::optional<LiveOpsCampaignConfig> LegacyCampaigns::FromEvent(const EventDto& event) const {
    const bool isDataDriven = event.EventType == EventType::DataDriven;
    const std::string key(Trim(event.EventKey.value_or("")));
    // Without a key, a data-driven event has nothing to find its offers by or to serve as its
    // campaign id.
    if (isDataDriven && key.empty()) return std::nullopt;
    if (event.EventType == EventType::HalloweenDev && !developerEvents) return std::nullopt;

    LiveOpsCampaignConfig campaign = isDataDriven ? FromEventKey(key) : FromSeasonalEvent(event.EventType);
    campaign.startTime = UtcInstant(event.StartTime);
    campaign.endTime = UtcInstant(event.EndTime);
    // An event version of 0 leaves the campaign ungated, since `bundleVersion`, the fallback,
    // stays 0 as well.
    campaign.minBundleVersion = event.BundleVersion;
    campaign.legacyEventType = event.EventType;
    return campaign;
}

LiveOpsCampaignConfig LegacyCampaigns::FromSeasonalEvent(EventType type) const {
    const Season season = SeasonOf(type);
    // The section may be absent; the title then comes from the season's own key.
    const ShopSection* section = FindBy(shop.eventOffers, &ShopSection::SectionType, season.sectionType);

    LiveOpsCampaignConfig campaign;
    // BlackFriday, for example, gives "legacy_blackfriday".
    campaign.campaignId = "legacy_" + ToLower(EnumName(type));
    campaign.displayNameKey = section && !section->SectionName.empty() ? section->SectionName : season.titleKey;
    campaign.priority = season.priority;
    campaign.offerSkus = SeasonalOffers(type, season.sectionType);
    campaign.legacySectionType = season.sectionType;
    Place(campaign, Placement::ShopSection);
    Place(campaign, Placement::StartupPopup);
    Place(campaign, Placement::BattleSidePanel);
    // Holds for HalloweenDev too, so a developer event also switches on the lucky spin and its
    // button.
    if (LiveOpsCampaignService::IsSameLegacyEvent(type, EventType::Halloween)) {
        campaign.featureKeys = {LiveOpsFeatureKeys::LuckySpin};
        Place(campaign, Placement::FeatureButton);
    }
    return campaign;
}

std::vector<std::string> LegacyCampaigns::SeasonalOffers(EventType type, SectionTypes sectionType) const {
    // A configured offer replaces the whole list: neither the packs nor the section items below
    // are added to it.
    const bool takesRemoteOffer = type == EventType::Xmas || type == EventType::BlackFriday;
    if (takesRemoteOffer && !eventOfferPackSku.empty()) return {eventOfferPackSku};

    std::vector<std::string> skus;
    // Packs are looked up under Halloween for a developer event, so it sells what the real one
    // would.
    const EventType packType = type == EventType::HalloweenDev ? EventType::Halloween : type;
    for (const OfferPack& pack : shop.offerPackResources.offerPackList.offer_packs) {
        if (pack.eventType == packType) ShopLookup::AddSku(skus, pack.sku);
    }
    // Packs tagged with the event type come first, then the items of the season's section.
    if (const ShopSection* section = FindBy(shop.eventOffers, &ShopSection::SectionType, sectionType)) {
        for (const SectionItem& item : section->SectionItems)
            ShopLookup::AddSku(skus, item.sku);
    }
    return skus;
}

// The pointers in `offers` lead into the shop's own pack list and are used only within this call.
// A key that no pack carries still yields a campaign, with no offers, no placements and the key as
// its title.
LiveOpsCampaignConfig LegacyCampaigns::FromEventKey(const std::string& key) const {
    LiveOpsCampaignConfig campaign;
    Offers offers;
    for (const OfferPack& pack : shop.offerPackResources.offerPackList.offer_packs) {
        if (!LiveOpsCampaignService::EventKeysMatch(pack.eventKey, key)) continue;
        offers.push_back(&pack);
        ShopLookup::AddSku(campaign.offerSkus, pack.sku);
    }
    campaign.campaignId = key;
    campaign.eventKey = key;
    campaign.displayNameKey = TitleOf(shop, offers, key);

    // One suitable offer is enough for a placement, and the campaign then has it as a whole. If
    // one pack has a popup and another a splash, the campaign gets both placements.
    const auto isInShop = [this](const OfferPack* pack) { return ShopLookup::FindEventSectionForSku(shop, pack->sku); };
    if (std::ranges::any_of(offers, isInShop)) Place(campaign, Placement::ShopSection);
    if (std::ranges::any_of(offers, &OfferPack::hasPopUp)) Place(campaign, Placement::StartupPopup);
    if (std::ranges::any_of(offers, &OfferPack::outSourcedLoad)) Place(campaign, Placement::BattleSidePanel);
    if (std::ranges::any_of(offers, &OfferPack::hasSplash)) Place(campaign, Placement::Splash);
    return campaign;
}

} // namespace data
